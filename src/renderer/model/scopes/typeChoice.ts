import { isScopeKind } from '../kinds/scopeKinds.ts'
import type { ScopeDescription } from './scopeContent.ts'

/** The type of a scope as one picker says it: "unit:" and a unit type, "kind:" and a kind, or nothing. */
export type TypeChoice = string

type Typing = Pick<ScopeDescription, 'kind' | 'unitTypeId'>

/** A part of a "scope.describe" patch; null clears a key. */
type TypePatch = { readonly [K in keyof Typing]-?: Typing[K] | null }

const UNIT = 'unit:'
const KIND = 'kind:'

export function typeChoiceOf({ unitTypeId, kind }: Typing): TypeChoice {
  if (unitTypeId) return `${UNIT}${unitTypeId}`
  return kind ? `${KIND}${kind}` : ''
}

/** A scope has a unit type or a kind, never both: the one chosen clears the other. */
export function typeChosen(choice: TypeChoice): TypePatch {
  if (choice.startsWith(UNIT)) return typedByUnitType(choice.slice(UNIT.length))

  const kind = choice.slice(KIND.length)
  return { unitTypeId: null, kind: choice.startsWith(KIND) && isScopeKind(kind) ? kind : null }
}

export function typedByUnitType(unitTypeId: string): TypePatch {
  return { unitTypeId: unitTypeId || null, kind: null }
}
