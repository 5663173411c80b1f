/** Days by key, such as the phases of a lifecycle. A key without a day has no entry. */
export type DayMap<Key extends string = string> = Readonly<Partial<Record<Key, string>>>

/** The map with this day, or without the key when the day is empty; nothing when no day is left. */
export function withDay<Key extends string>(
  days: DayMap<Key> | undefined,
  key: Key,
  day: string,
): DayMap<Key> | undefined {
  const { [key]: _, ...others } = { ...days } as Record<string, string>
  const next = day === '' ? others : { ...days, [key]: day }
  return Object.keys(next).length > 0 ? (next as DayMap<Key>) : undefined
}
