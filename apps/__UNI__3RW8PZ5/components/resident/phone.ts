/** The numbers under which residents are registered. */
export const isResidentNumber = (number: string) => /^1[3-9]\d{9}$/.test(number)
