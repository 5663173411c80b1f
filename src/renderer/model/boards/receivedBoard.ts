import type { Diagram } from '../kinds/workingBoard.ts'
import { isPlainRecord, isTextList } from '../lists/plainData.ts'

const ALWAYS = ['members', 'nodes', 'groups', 'boxes'] as const
const WHEN_FILLED = ['cells', 'itemPlaces', 'edgeRoutes'] as const

/**
 * A working board as a command carries it: its keyed parts are maps, or plain records where it came through JSON.
 * Nothing when a part is neither.
 */
export function receivedBoard(said: Diagram): Diagram | undefined {
  const fields: { readonly [field: string]: unknown } = { ...said }
  const parts = new Map([...ALWAYS, ...WHEN_FILLED].map((part) => [part, mapFrom(fields[part])]))
  if ([...parts.values()].includes(undefined)) return undefined

  const { cells: _cells, itemPlaces: _itemPlaces, edgeRoutes: _edgeRoutes, ...rest } = said
  const filledParts = WHEN_FILLED.filter((part) => parts.get(part)?.size)
  const orderOf = (part: 'members' | 'groups' | 'edgeRoutes', order: unknown) => {
    const held = parts.get(part) ?? new Map<string, unknown>()
    const known = isTextList(order) ? order.filter((id) => held.has(id)) : []
    return [...new Set([...known, ...held.keys()])]
  }
  const order: { readonly [part: string]: unknown } = isPlainRecord(said.order) ? said.order : {}
  return {
    ...rest,
    ...Object.fromEntries([...ALWAYS, ...filledParts].map((part) => [part, parts.get(part)])),
    order: {
      members: orderOf('members', order.members),
      routes: orderOf('edgeRoutes', order.routes),
      groups: orderOf('groups', order.groups),
    },
  } as unknown as Diagram
}

function mapFrom(value: unknown = {}): ReadonlyMap<string, unknown> | undefined {
  if (value instanceof Map) return value as ReadonlyMap<string, unknown>
  if (!isPlainRecord(value)) return undefined
  const rows = Object.entries(value)
  return rows.every(([, row]) => isPlainRecord(row)) ? new Map(rows) : undefined
}
