import { INTERACTION_MODES, PLATFORM_ARCHETYPES, RELATION_TYPES } from '#shared/vocabulary.ts'

import type { Certainty } from './certainty.ts'

export type RelationType = (typeof RELATION_TYPES)[number]
export type InteractionMode = (typeof INTERACTION_MODES)[number]
export type PlatformArchetype = (typeof PLATFORM_ARCHETYPES)[number]

export const RELATION_LABEL = {
  flow: 'relation.flow',
  supports: 'relation.supports',
  serves: 'relation.serves',
  realises: 'relation.realises',
  assigned: 'relation.assigned',
  uses: 'relation.uses',
  hostedOn: 'relation.hostedOn',
  interacts: 'relation.interacts',
} as const satisfies { readonly [T in RelationType]: `relation.${T}` }

export const INTERACTION_MODE_LABEL = {
  collaboration: 'interaction.collaboration',
  service: 'interaction.service',
  facilitating: 'interaction.facilitating',
} as const satisfies { readonly [M in InteractionMode]: `interaction.${M}` }

export const PLATFORM_ARCHETYPE_LABEL = {
  place: 'platformArchetype.place',
  service: 'platformArchetype.service',
  network: 'platformArchetype.network',
} as const satisfies { readonly [A in PlatformArchetype]: `platformArchetype.${A}` }

type Arrowhead = 'arrow' | 'none'

/** A line between two elements; one of them may be defined in another scope only. */
export interface Relation {
  readonly id: string
  readonly type: RelationType
  readonly sourceId: string
  readonly targetId: string
  readonly label?: string
  readonly protocol?: string
  readonly technology?: string
  /** The interface between applications of which this line is a part. */
  readonly refines?: string
  readonly validFrom?: string
  readonly validUntil?: string
  readonly certainty?: Certainty
  readonly isBidirectional?: boolean
  /** How two units work together. */
  readonly mode?: InteractionMode
  readonly color?: string
  readonly lineStyle?: 'solid' | 'dashed' | 'dotted'
  /** Absent is a smooth line. */
  readonly routing?: 'orthogonal' | 'straight' | 'curved'
  readonly sourceArrowhead?: Arrowhead
  readonly targetArrowhead?: Arrowhead
}

export function isRelationType(value: unknown): value is RelationType {
  return RELATION_TYPES.some((type) => type === value)
}

/** What a line is called: by its label, or else by its ends. */
export function relationWords(
  { label, sourceId, targetId }: Pick<Relation, 'label' | 'sourceId' | 'targetId'>,
  nameOf: (id: string) => string,
): string {
  return label || `${nameOf(sourceId)} → ${nameOf(targetId)}`
}

export function platformArchetypeOf({
  platformArchetype = 'service',
}: {
  readonly platformArchetype?: PlatformArchetype
}): PlatformArchetype {
  return platformArchetype
}
