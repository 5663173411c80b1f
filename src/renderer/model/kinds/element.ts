import { ASPECT_STATUSES } from '#shared/vocabulary.ts'

import type { BlockCapability, SolutionBuildingBlock, UsageContext } from './buildingBlock.ts'
import type { Certainty } from './certainty.ts'
import type { ElementKind } from './elementKinds.ts'
import type { LifecycleDates, LifecyclePhase } from './lifecycle.ts'
import type { PersonReference } from './personReference.ts'
import type { PlatformArchetype } from './relation.ts'
import type { Slot, UnitLine } from './reportingLine.ts'

export type AspectStatus = (typeof ASPECT_STATUSES)[number]

/** How an element does on one aspect, such as its security. */
export interface AspectValue {
  readonly status: AspectStatus
  readonly note?: string
  /** Worked out from other records; never stored. */
  readonly derived?: true
}

/** Anything of the landscape: an application, a platform, a function, a unit. */
export interface Element {
  readonly id: string
  readonly kind: ElementKind
  readonly name: string
  /** The scope that defines this element; it makes the record a stand-in, and its name a copy. */
  readonly ref?: string
  readonly parentId?: string
  /** The place among its siblings. */
  readonly order?: number
  /** The actor whose lane a step stands in. */
  readonly lane?: string
  readonly category?: string
  readonly vendor?: string
  readonly technology?: string
  readonly platformArchetype?: PlatformArchetype
  /** A platform service that other scopes may use. */
  readonly shared?: boolean
  /** Markdown. */
  readonly description?: string
  /** Run or owned by somebody outside the organisation. */
  readonly outside?: boolean
  /** The unit that owns an application. */
  readonly partyId?: string
  /** The scopes that a function is handed to, or that a unit serves. */
  readonly scopes?: readonly string[]
  /** What makes an actor a unit. */
  readonly unitTypeId?: string
  readonly extraSlots?: readonly Slot[]
  readonly reportingLines?: readonly UnitLine[]
  readonly lifecycle: LifecyclePhase
  readonly lifecycleDates?: LifecycleDates
  readonly successorId?: string
  readonly owner?: PersonReference
  readonly isManaged?: boolean
  /** By the key of an aspect column. */
  readonly aspects?: { readonly [aspect: string]: AspectValue }
  /** By the key of an aspect scale; only functions are rated. */
  readonly ratings?: { readonly [scale: string]: number }
  readonly certainty?: Certainty
  readonly accentColor?: string
  readonly shapeVariant?: 'rounded' | 'sharp' | 'subtle' | 'figure' | 'store'
  /** The logo on its card. */
  readonly iconKey?: string
  readonly iconSize?: 'large'
  /** An icon's name or the content address of a picture, on a step or an actor. */
  readonly icon?: string
  readonly capabilities?: readonly BlockCapability[]
  readonly contexts?: readonly UsageContext[]
  readonly sbbs?: readonly SolutionBuildingBlock[]
}
