import { isPlainRecord, isText } from '../lists/plainData.ts'
import type { PersonReference } from '../people/personReference.ts'

/** The person whom a typed or a stored value means; a blank one means nobody. */
export function personNamed(value: unknown): PersonReference | undefined {
  if (isText(value)) return value.trim() === '' ? undefined : value
  if (!isPlainRecord(value) || !isText(value.person) || value.person === '') return undefined
  return { person: value.person }
}
