/** What each field of a record may hold, told of values that came from outside. */
export type FieldTests<R> = { readonly [K in keyof R]-?: (value: unknown) => boolean }

export const optional = (holds: (value: unknown) => boolean) => (value: unknown) =>
  value === undefined || holds(value)

export const isFlag = (value: unknown) => typeof value === 'boolean'

/** Whether a record can be read; of a changed one, only what it no longer shares with the held one is asked. */
export function isIntact<R extends object>(tests: FieldTests<R>, next: R, held?: R): boolean {
  const before = new Map(Object.entries(held ?? {}))
  const after = new Map(Object.entries(next))
  return Object.entries<(value: unknown) => boolean>(tests).every(
    ([field, holds]) => (held && before.get(field) === after.get(field)) || holds(after.get(field)),
  )
}
