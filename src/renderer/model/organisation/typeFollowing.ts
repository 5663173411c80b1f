import type { Organisation } from '../kinds/organisation.ts'
import { type FiledIn, isServable, typeToFollow } from './servedScopes.ts'
import { servingUnits } from './servingUnits.ts'

interface Serving {
  readonly organisation: Organisation
  /** The unit type that a scope says it is of, by path. */
  readonly scopeTypes: ReadonlyMap<string, string>
  readonly filedIn: FiledIn
}

/** The unit type that a scope takes when a unit of the type comes to serve it; nothing where it keeps its own. */
export function typeFollowing(
  { organisation, scopeTypes, filedIn }: Serving,
  path: string,
  unitTypeId: string | undefined,
  day: string,
): string | undefined {
  if (!unitTypeId || !isServable(path)) return undefined
  const { units } = servingUnits(organisation, path, day, filedIn)
  const types = new Set([...units.flatMap((unit) => unit.unitTypeId ?? []), unitTypeId])
  const said = scopeTypes.get(path)
  return typeToFollow(said === undefined ? {} : { unitTypeId: said }, unitTypeId, [...types])
}
