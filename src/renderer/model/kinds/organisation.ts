import type { Assignment } from './assignment.ts'
import type { Element } from './element.ts'
import type { Role } from './role.ts'
import type { UnitMove } from './transition.ts'
import type { UnitType } from './unitType.ts'

/** An actor as the rules of the organisation read it. */
export type UnitElement = Omit<Element, 'description'>

/** The organisation, put together from all scopes. It never changes: another one takes its place. */
export interface Organisation {
  /** Only those with a unit type are units. */
  readonly units: readonly UnitElement[]
  readonly unitTypes: readonly UnitType[]
  readonly roles: readonly Role[]
  readonly assignments: readonly Assignment[]
  readonly moves?: readonly UnitMove[]
}
