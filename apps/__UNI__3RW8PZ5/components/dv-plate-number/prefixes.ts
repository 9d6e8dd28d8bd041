import { http } from '@platform/http'
import { globalData } from '@estate/config/environment'

type Prefixes = Record<string, string>

let loading: Promise<Prefixes | undefined> | undefined

async function load(): Promise<Prefixes | undefined> {
  const answer = await http({ url: `${globalData.minIoUrl}plate-number.json` })
  return answer.status === 200 ? answer.body : undefined
}

/** The characters with which plates of a city begin. The file is loaded once; after a failure, at the next call. */
export async function platePrefix(cityCode: string): Promise<string> {
  loading ??= load()
  const prefixes = await loading
  if (!prefixes) loading = undefined
  return String(prefixes?.[cityCode] ?? '')
}
