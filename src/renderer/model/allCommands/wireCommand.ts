import type { Command } from '../commands/command.ts'

/**
 * JSON drops a field without a value, and a cleared field would come back: on the wire it is null. A record that holds
 * commands may be given whole.
 */
export function commandToWire<Holder extends object = Command>(command: Holder): Holder {
  return mapLeaves(command, (value) => (value === undefined ? null : value)) as Holder
}

export function commandFromWire<Holder extends object = Command>(command: Holder): Holder {
  return mapLeaves(command, (value) => (value === null ? undefined : value)) as Holder
}

function mapLeaves(value: unknown, map: (leaf: unknown) => unknown): unknown {
  if (Array.isArray(value)) return value.map((item) => mapLeaves(item, map))
  if (typeof value !== 'object' || value === null) return value
  const fields = value instanceof Map ? [...(value as Map<string, unknown>)] : Object.entries(value)
  return Object.fromEntries(
    fields.map(([field, held]) => [
      field,
      typeof held === 'object' && held !== null ? mapLeaves(held, map) : map(held),
    ]),
  )
}
