import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { type Patch, replacement } from '#renderer/model/commands/recordChanges.ts'
import type { Citation } from '#renderer/model/kinds/citation.ts'
import type {
  Principle,
  PrincipleGroup,
  PrincipleReference,
  PrincipleRelation,
} from '#renderer/model/kinds/principle.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { citationList, principleList, principlesOf } from '#renderer/model/kinds/workingModel.ts'
import { nextPrincipleNumber } from '#renderer/model/principles/aspects.ts'
import { isAboutRecord, isCiting } from '#renderer/model/principles/citable.ts'
import {
  type CitationRefusal,
  citationRefusal,
  cites,
  mayRemove,
} from '#renderer/model/principles/citationRefusal.ts'
import { citedNearbyIn, recordLabelIn } from '#renderer/model/principles/citingRecords.ts'
import { type PrincipleDraft, principleOf, withNewGroups } from '#renderer/model/principles/principleDraft.ts'
import { groupsAre, groupsReplaced } from '#renderer/model/principles/principleGroups.ts'
import { principleMerge } from '#renderer/model/principles/principleMerge.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import { relationsWithout } from '#renderer/model/principles/principleRelations.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { principleSources } from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { deviateIn } from './deviateIn.ts'

export interface PrinciplesGiven {
  readonly session: Pick<ModelSession, 'dispatch' | 'indexed' | 'readOnly'>
  /** The path of the open scope. */
  readonly here: string
  readonly index: TreeIndex
  /** The scopes that may cite principles unseen. */
  readonly unread: readonly string[]
  /** The topics in force here today. */
  readonly topics: readonly string[]
  nameOfScope(path: string): string
  makeId(prefix: string): string
  readonly today: string
  go(to: Partial<Place>): void
  readonly t: Translate
}

/** A citation with the scope that keeps it. */
export type KeptCitation = Citation & { readonly scope: string }

export type NewCitation = Omit<Citation, 'id' | 'on'>

export type PrinciplesAccess = ReturnType<typeof principlesAccess>

/** The principles as the open scope reads them, in every scope, and changes its own. */
export function principlesAccess(given: PrinciplesGiven) {
  const { session, here, index, topics, unread, nameOfScope, makeId, today, go, t } = given
  const sources = principleSources(here, topics)
  const say = plainCommands('principles')
  const model = () => session.indexed()
  const lands = (command: Command) => session.dispatch(command) !== undefined
  const change = (id: string, patch: (held: Principle) => Patch<Principle>) => {
    const held = principlesOf(model()).get(id)
    return held !== undefined && lands(say.update(id, patch(held)))
  }

  const groupsHere = () => model().principleGroups ?? []
  /** What a scope keeps itself, with what others have absorbed. */
  const own = (scope: string) =>
    scope === here ? { principles: principleList(model()), groups: groupsHere() } : index.principlesAt(scope)

  /** Finds what was absorbed or no longer holds here, too. */
  function find({ scope, id }: PrincipleReference): FoundPrinciple | undefined {
    const { principles, groups } = own(scope)
    const principle = principles.find((each) => each.id === id)
    return principle && { scope, principle, groups }
  }

  const citationsHere = () =>
    citationList(model()).flatMap((citation) =>
      isCiting(citation.about.kind) ? { ...citation, scope: here } : [],
    )
  const citationsTo = (reference: PrincipleReference): readonly KeptCitation[] => [
    ...citationsHere().filter((citation) => cites(citation, reference)),
    ...index
      .citations()
      .filter(({ scope, citation }) => scope !== here && cites(citation, reference))
      .map(({ scope, citation }) => ({ ...citation, scope })),
  ]

  function cite(citation: NewCitation): CitationRefusal | undefined {
    const { about, principle, stance, reason } = citation
    const found = find(principle)
    const refusal = found
      ? citationRefusal(found.principle, about.kind, stance, reason)
      : ('principleRetired' as const)
    if (refusal) return refusal
    const command = plainCommands('citations').add({ ...citation, id: makeId('ci'), on: today })
    return lands(command) ? undefined : 'stanceNotHere'
  }

  /** Departs from a principle for an element: answers the decision that now says so. */
  function deviate(
    elementId: string,
    reference: PrincipleReference,
    aspect: number | undefined,
    reason: string,
  ): { readonly decision: string } | { readonly refused: CitationRefusal } {
    const principle = find(reference)?.principle
    if (!principle) return { refused: 'principleRetired' }
    const refused = citationRefusal(principle, 'decision', 'deviates', reason)
    if (refused) return { refused }

    const departure = { elementId, reference, principle, aspect, reason }
    const { decision, command } = deviateIn(model(), departure, { makeId, today, t })
    return lands(command) ? { decision } : { refused: 'stanceNotHere' }
  }

  /**
   * Writes a new principle, or what the draft changes of `held`: the principle as it stands, over which the draft was
   * laid. `note` says why an accepted one was sharpened.
   */
  function save(
    draft: PrincipleDraft,
    held?: Principle,
    note?: string,
  ): { readonly id: string } | { readonly refused: string } {
    const { groups, ids } = withNewGroups(groupsHere(), draft, makeId)
    const base = held ?? { id: makeId('pr'), number: nextPrincipleNumber(principleList(model())) }
    const written = principleOf(draft, base, ids, today)
    const sharpened = held && note ? [...(held.sharpened ?? []), { on: today, note }] : undefined
    const next = sharpened ? { ...written, sharpened } : written

    const step = held ? say.update(held.id, replacement(held, next)) : say.add(next)
    const command = groups.length > groupsHere().length ? transaction([groupsAre(groups), step]) : step
    return lands(command) ? { id: next.id } : { refused: 'principles.notSaved' }
  }

  return {
    here,
    unread,
    nameOfScope,
    makeId,
    today,
    mayWrite: (scope: string) => scope === here && !session.readOnly,
    own,
    find,
    /** Those that hold here: the scope's own, then those from above, the nearest first, then those of topics. */
    inForce: (): readonly FoundPrinciple[] =>
      sources.flatMap(({ scope }) => {
        const { principles, groups } = own(scope)
        return principles.filter(isStanding).map((principle) => ({ scope, principle, groups }))
      }),
    /** By which way the principles of a scope hold here. */
    sourceOf: (scope: string) => sources.find((source) => source.scope === scope)?.via ?? 'topic',
    open: ({ scope, id }: PrincipleReference) => go({ scope, page: 'principles', id }),

    /** What a record of this scope cites. */
    citationsOf: (about: RecordReference): readonly KeptCitation[] =>
      citationsHere().filter((citation) => isAboutRecord(citation, about)),
    /** From every scope. */
    citationsTo,
    /** Only the records of this scope are known by name. */
    recordLabel: ({ scope, about }: KeptCitation) =>
      scope === here ? recordLabelIn(model(), about) : about.id,
    citedNearby: (about: RecordReference) => citedNearbyIn(model(), citationsHere(), about),
    cite,
    uncite: (id: string) => lands(plainCommands('citations').remove(id)),
    deviate,
    openDecision: (id: string) => go({ scope: here, page: 'decisions', id }),

    save,
    setStatus: (id: string, status: Principle['status']) =>
      change(id, ({ acceptedOn }) => ({
        status,
        ...(status === 'accepted' && !acceptedOn && { acceptedOn: today }),
      })),
    remove: (id: string) =>
      unread.length === 0 &&
      mayRemove({ id }, here, citationsTo({ scope: here, id })) &&
      lands(say.remove(id)),
    /** The groups as they are to stand; principles leave those that are no longer there. */
    setGroups: (groups: readonly PrincipleGroup[]) => lands(transaction(groupsReplaced(model(), groups))),
    relate: (id: string, relation: PrincipleRelation) =>
      change(id, (held) => ({ relations: [...relationsWithout(held, relation), relation] })),
    unrelate: (id: string, relation: PrincipleRelation) =>
      change(id, (held) => {
        const relations = relationsWithout(held, relation)
        return { relations: relations.length > 0 ? relations : undefined }
      }),
    merge(into: string, from: readonly string[]) {
      const merge = principleMerge(model(), here, into, from)
      return merge !== undefined && lands(transaction(merge.commands))
    },
  }
}
