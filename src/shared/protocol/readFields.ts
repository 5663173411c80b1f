export const textIn = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined)

/** A whole number from 0 on. */
export const countIn = (value: unknown): number | undefined =>
  Number.isSafeInteger(value) && (value as number) >= 0 ? (value as number) : undefined

const LATEST_DATE = 8.64e15

/** A time in milliseconds of which a date can be made; 0 for anything else. */
export const timeIn = (value: unknown): number =>
  typeof value === 'number' && Math.abs(value) <= LATEST_DATE ? value : 0

/** Those of a list that read. */
export function listIn<Item>(value: unknown, read: (item: unknown) => Item | undefined): Item[] {
  if (!Array.isArray(value)) return []
  return value.map((item) => read(item)).filter((item) => item !== undefined)
}
