import { INTERACTION_MODES } from '#shared/vocabulary.ts'

import type { RefusalKey } from '../commands/command.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { type Relation } from '../kinds/relation.ts'
import type { Model } from '../kinds/workingModel.ts'
import { childrenOf } from './childrenOf.ts'
import { mayBeHosted } from './hosting.ts'
import type { ElementLookup } from './landings.ts'
import { linesRefining } from './relationRemoval.ts'

type Line = Pick<Relation, 'type' | 'sourceId' | 'targetId'>

const REFINES_REFUSAL = {
  ends: 'command.refinesEnds',
  level: 'command.refinesLevel',
} as const satisfies { readonly [reason: string]: RefusalKey }

/** Why a relation cannot be so; of a changed one, only the rules about what changed are asked. */
export function relationRefusal(model: Model, next: Relation, held?: Relation): RefusalKey | undefined {
  const changes = (...fields: (keyof Relation)[]) => fields.some((field) => next[field] !== held?.[field])
  return (
    (changes('refines', 'sourceId', 'targetId') ? landingRefusal(model, next) : undefined) ??
    (changes('type', 'sourceId', 'targetId') ? hostingRefusal(model, next) : undefined) ??
    (changes('type', 'sourceId', 'targetId', 'mode') && interactsRefusal(next, model.elements)
      ? 'command.interactsEnds'
      : undefined)
  )
}

function landingRefusal({ relations, elements }: Model, next: Relation): RefusalKey | undefined {
  if (next.refines === undefined) return undefined
  const refined = relations.get(next.refines)
  if (!refined) return 'command.gone'

  const isRefined = linesRefining(relations, next.id).length > 0
  const reason = isRefined ? 'level' : refinementRefusal(next, refined, elements)
  return reason && REFINES_REFUSAL[reason]
}

function hostingRefusal({ elements }: Model, next: Relation): RefusalKey | undefined {
  if (next.type !== 'hostedOn') return undefined
  if (technologyEndsRefusal(next, elements)) return 'command.technologyEnds'
  const source = elements.get(next.sourceId)
  return source && !mayBeHosted([source, ...childrenOf(elements, source.id)], source.id)
    ? 'command.hostedOnContainers'
    : undefined
}

/** Why one line may not be a part of another. */
function refinementRefusal(
  refining: Omit<Line, 'type'> & { readonly id: string },
  refined: Relation,
  elements: ElementLookup,
): keyof typeof REFINES_REFUSAL | undefined {
  if (refined.refines !== undefined || refined.id === refining.id) return 'level'

  const isUnder = (id: string, top: string) => {
    const element = elements.get(id)
    return id === top || (element?.kind === 'component' && element.parentId === top)
  }
  const runs = (from: string, to: string) =>
    isUnder(refining.sourceId, from) && isUnder(refining.targetId, to)
  const fits =
    runs(refined.sourceId, refined.targetId) ||
    (refined.isBidirectional === true && runs(refined.targetId, refined.sourceId))
  return fits ? undefined : 'ends'
}

/** An end that this scope does not hold may be anything: another scope may define it. */
type End = ElementKind | undefined

const isConsumer = (end: End) => end === undefined || end === 'application' || end === 'component'

const TECHNOLOGY_ENDS = {
  hostedOn: (source: End, target: End) =>
    isConsumer(source) && (target === undefined || target === 'platform'),
  uses: (source: End, target: End) =>
    isConsumer(source) && (target === undefined || target === 'platform' || target === 'platformService'),
  realises: (source: End, target: End) =>
    source === undefined ||
    target === undefined ||
    (source === 'platform') === (target === 'platformService'),
  assigned: (source: End, target: End) =>
    source === undefined || source === 'actor' || (target !== 'platform' && target !== 'platformService'),
} as const

/** The type of a relation whose ends do not suit it. */
export function technologyEndsRefusal(
  { type, sourceId, targetId }: Line,
  elements: ElementLookup,
): keyof typeof TECHNOLOGY_ENDS | undefined {
  if (type !== 'hostedOn' && type !== 'uses' && type !== 'realises' && type !== 'assigned') return undefined
  const holds = TECHNOLOGY_ENDS[type](elements.get(sourceId)?.kind, elements.get(targetId)?.kind)
  return holds ? undefined : type
}

/** Whether an interaction runs between anything but two different units, or in a way that is none. */
function interactsRefusal(
  { type, sourceId, targetId, mode }: Line & Pick<Relation, 'mode'>,
  elements: ElementLookup,
): boolean {
  if (type !== 'interacts') return false
  const isOther = (id: string) => (elements.get(id)?.kind ?? 'actor') !== 'actor'
  const isKnownMode = mode === undefined || INTERACTION_MODES.includes(mode)
  return sourceId === targetId || !isKnownMode || isOther(sourceId) || isOther(targetId)
}
