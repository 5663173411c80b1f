import type { UnitElement } from '../kinds/organisation.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'

/** The scope that keeps a unit. */
export type FiledIn = (unitId: string) => string | undefined

/** Whether units can serve a scope. The organisation itself is nobody’s domain. */
export function isServable(path: string): boolean {
  return path !== ROOT_SCOPE
}

/** A unit that does not say what it serves is there for the scope that keeps it. */
export function scopesServed(
  { id, scopes }: Pick<UnitElement, 'id' | 'scopes'>,
  filedIn: FiledIn,
): readonly string[] {
  return (scopes ?? [filedIn(id) ?? ROOT_SCOPE]).filter(isServable)
}

export function scopesWith(
  unit: Pick<UnitElement, 'id' | 'scopes'>,
  path: string,
  filedIn: FiledIn,
): readonly string[] {
  return [...new Set([...scopesServed(unit, filedIn), path])]
}

/** An empty list says that the unit serves nothing. */
export function scopesWithout({ scopes = [] }: Pick<UnitElement, 'scopes'>, path: string): readonly string[] {
  return scopes.filter((each) => each !== path)
}

interface Typed {
  readonly unitTypeId?: string
}

/** How the unit type that a scope says fits the types of the units that serve it. */
export type TypeLink = 'agrees' | 'disagrees' | 'unserved' | 'gone' | 'unsaid'

export function typeLinkOf(
  { unitTypeId }: Typed,
  servingTypes: readonly string[],
  isKnown: (unitTypeId: string) => boolean,
): TypeLink {
  if (unitTypeId === undefined) return 'unsaid'
  if (!isKnown(unitTypeId)) return 'gone'
  if (servingTypes.length === 0) return 'unserved'
  return servingTypes.includes(unitTypeId) ? 'agrees' : 'disagrees'
}

/** The type that a scope takes when a unit comes to serve it; nothing where it keeps its own. */
export function typeToFollow(
  { unitTypeId }: Typed,
  typeOfServing: string,
  typesAfter: readonly string[],
): string | undefined {
  return unitTypeId !== undefined && typesAfter.includes(unitTypeId) ? undefined : typeOfServing
}
