import type { WriteView } from '../session/toolView.ts'

/** An id for a new record, numbered until none of the records that it must not meet has it. */
export function freshId(
  prefix: string,
  { makeId }: Pick<WriteView, 'makeId'>,
  isTaken: (id: string) => boolean,
): string {
  const made = makeId(prefix)
  let id = made
  for (let number = 2; isTaken(id); number += 1) id = `${made}-${number}`
  return id
}
