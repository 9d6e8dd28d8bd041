import { toast } from '@platform/toast'
import { hasEmoji } from '@estate/utils/text'

/** A field, what must hold for it, and the message where it doesn't. */
export type Check<Form> = [field: keyof Form, test: (value: any, form: Form) => boolean, message: string]

/** True when every check holds; else the user reads the message of the first that failed. */
export function checkForm<Form extends object>(form: Form, checks: Check<Form>[]): boolean {
  const failed = checks.find(([field, test]) => !test(form[field], form))
  if (failed) toast(failed[2])
  return !failed
}

export const isFilled = (value: unknown) =>
  Array.isArray(value) ? value.length > 0 : value !== undefined && value !== null && value !== ''

export const isMobileNumber = (value: string) => /^1\d{10}$/.test(value)

export const hasNoEmoji = (value?: string) => !hasEmoji(value)
