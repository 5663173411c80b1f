/*
 * Walks the elements, plans, observations, experiments and decisions of one model and puts what it
 * finds into one flat list in that order. Each branch describes a record and a field and hands
 * them, with the reference, to one local check, which decides whether a pointer comes of it.
 * Matching goes by id alone, so a reference without one gives nothing.
 */
import { isStandIn } from '../elements/standIns.ts'
import { personIdOf, type PersonReference } from '../kinds/personReference.ts'
import { numberLabel, type RecordKind } from '../kinds/recordLists.ts'
import type { StoredModel } from '../kinds/workingModel.ts'

/** A field of a record that names a person. */
export interface Pointer {
  readonly kind: 'decision' | 'element' | 'experiment' | 'observation' | 'plan'
  readonly id: string
  /** The number by which people call the record. */
  readonly label?: string
  readonly title: string
  readonly field: 'owner' | 'proposed' | 'recordedBy' | 'runBy' | 'seenBy' | 'signer'
  /** The name that a signature keeps. */
  readonly signedAs?: string
  /** The id that the record holds. */
  readonly person: string
}

/** The fields of a scope's records that name somebody; `ids` are all ids that stand for them. */
export function pointersIn(model: StoredModel, ids: ReadonlySet<string>): readonly Pointer[] {
  // A stored model may lack these lists, which then count as empty.
  const { transitions = [], observations = [], experiments = [], decisions = [] } = model
  // Gives a list of one or none, so that the callers can flatten the results. The pointer keeps
  // the id found in the record, even when another id now stands for the person.
  const to = (about: Omit<Pointer, 'person'>, reference: PersonReference | undefined): Pointer[] => {
    const person = personIdOf(reference)
    return person !== undefined && ids.has(person) ? [{ ...about, person }] : []
  }
  return [
    ...model.elements
      .filter((element) => !isStandIn(element))
      .flatMap(({ id, name, owner }) => to({ kind: 'element', id, title: name, field: 'owner' }, owner)),
    ...transitions.flatMap((plan) =>
      to({ kind: 'plan', ...called('transition', plan), field: 'owner' }, plan.owner),
    ),
    ...observations.flatMap((observation) => {
      const about = { kind: 'observation' as const, ...called('observation', observation) }
      const recorder = observation.recordedBy?.person
      // The recorder is held as a bare id and is wrapped to pass as a reference.
      return [
        ...to({ ...about, field: 'seenBy' }, observation.by),
        ...to({ ...about, field: 'recordedBy' }, recorder === undefined ? undefined : { person: recorder }),
      ]
    }),
    ...experiments.flatMap((experiment) =>
      to({ kind: 'experiment', ...called('experiment', experiment), field: 'runBy' }, experiment.by),
    ),
    ...decisions.flatMap((decision) => {
      const about = { kind: 'decision' as const, ...called('decision', decision) }
      // One decision can give several pointers, for its proposer and for each signer.
      return [
        ...to({ ...about, field: 'proposed', ...signed(decision.proposedAs) }, decision.proposedBy),
        ...decision.signers.flatMap(({ name, signedAs }) =>
          to({ ...about, field: 'signer', ...signed(signedAs) }, name),
        ),
      ]
    }),
  ]
}

interface Numbered {
  readonly id: string
  readonly number: number
  readonly title: string
}

function called(kind: RecordKind, { id, number, title }: Numbered) {
  // A decision with number 3 is labelled ADR-0003.
  return { id, label: numberLabel(kind, number), title }
}

/**
 * Leaves the key out altogether when there is no signed name.
 */
const signed = (signedAs: string | undefined) => (signedAs === undefined ? {} : { signedAs })
