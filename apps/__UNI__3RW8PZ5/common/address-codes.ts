import { http } from '@platform/http'
import { globalData } from '../config/environment'

/**
 * Places of the whole country: under "city" the provinces and regions, under the code of each place its parts, by
 * code.
 */
export type AddressCodeFile = Record<string, Record<string, string> | undefined>

export interface Place {
  code: string
  name: string
}

/** The file, or nothing when it could not be had. */
export async function loadAddressCodes(): Promise<AddressCodeFile | undefined> {
  const answer = await http({ url: `${globalData.minIoUrl}address-code.json` })
  return answer.status === 200 && typeof answer.body === 'object' ? answer.body : undefined
}

/** The parts of a place in the order of their codes; without a place, the provinces and regions. */
export const partsOf = (file: AddressCodeFile, place?: Place): Place[] =>
  Object.entries(file[place?.code ?? 'city'] ?? {})
    .map(([code, name]) => ({ code, name }))
    .sort((a, b) => Number(a.code) - Number(b.code))

/** The place whose codes are given from the province down, as one text. */
export const placeName = (file: AddressCodeFile, codes: (string | undefined)[]) =>
  codes.map((code, index) => (code && file[index ? codes[index - 1]! : 'city']?.[code]) || '').join('')
