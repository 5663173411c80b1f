import type { MapReading } from '#renderer/model/sheets/readMap.ts'

/** The places of groups and columns, by the order in which they were first seen. */
export type ColumnRanks = ReadonlyMap<string, number>

const groupKey = (where: string | undefined) => `group:${where ?? ' here'}`

/** Ranks what is new behind all others. Answers the same ranks where nothing is. */
export function ranked(ranks: ColumnRanks, { groups }: Pick<MapReading, 'groups'>): ColumnRanks {
  const keys = groups.flatMap(({ where, columns }) => [groupKey(where), ...columns.map(({ id }) => id)])
  const fresh = keys.filter((key) => !ranks.has(key))
  return fresh.length === 0
    ? ranks
    : new Map([...ranks, ...fresh.map((key, at) => [key, ranks.size + at] as const)])
}

/** Linking a function would else move the column under the person's pointer. */
export function inStableOrder(reading: MapReading, ranks: ColumnRanks): MapReading {
  const rankOf = (key: string) => ranks.get(key) ?? ranks.size
  const groups = reading.groups
    .toSorted((one, other) => rankOf(groupKey(one.where)) - rankOf(groupKey(other.where)))
    .map((group) => ({
      ...group,
      columns: group.columns.toSorted((one, other) => rankOf(one.id) - rankOf(other.id)),
    }))
  return { ...reading, groups, columns: groups.flatMap(({ columns }) => columns) }
}
