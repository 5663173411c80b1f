import type { OfferedPath } from '../paths/pathList.ts'

/** A path that makes sense only after another. */
const AFTER: ReadonlyMap<string, string> = new Map([['causes', 'observations']])

/** Why somebody cannot walk a path yet, or should walk another before it. */
export function heldBack(
  { path, where }: OfferedPath,
  offered: readonly OfferedPath[],
): { readonly needs: 'write' } | { readonly after: OfferedPath } | undefined {
  if (where.needs === 'write') return { needs: 'write' }
  const after = offered.find((other) => other.path.id === AFTER.get(path.id))
  return after && after.where.finished === undefined ? { after } : undefined
}

/** The path to begin with next. */
export const nextOf = (offered: readonly OfferedPath[]): OfferedPath | undefined =>
  offered.find(
    (each) => each.where.state === undefined && each.where.finished === undefined && !heldBack(each, offered),
  )

/** The path under way; one that is walked comes before one that is paused. */
export const continuing = (offered: readonly OfferedPath[]): OfferedPath | undefined =>
  offered.find(({ where }) => where.state === 'open') ?? offered.find(({ where }) => where.state === 'paused')
