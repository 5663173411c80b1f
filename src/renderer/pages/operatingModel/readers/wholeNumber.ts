/** The number that somebody typed: undefined for none, null for what is no whole number from 0 on. */
export function wholeNumber(text: string): number | null | undefined {
  const typed = text.trim()
  if (typed === '') return undefined
  const number = Number(typed)
  return /^\d+$/.test(typed) && Number.isSafeInteger(number) ? number : null
}
