import { carryMarkKey } from '../checkMarks/carryMarkKey.ts'
import { patched } from '../commands/recordChanges.ts'
import { blockOfEvaluationId, evaluationId } from '../evaluations/evaluationId.ts'
import type { RecordListName, Records } from '../kinds/recordLists.ts'

/** Answers where a scope path now leads; the same path where it stays. */
export type Carry = (path: string) => string

/**
 * The model with every scope path that its records hold passed through `carry`. A record, a list and the
 * model itself stay the same object where nothing in them changed.
 */
export function carryModel<Model extends object>(model: Model, carry: Carry): Model {
  const lists = Object.entries(CARRIERS).map(([list, carrier]) => {
    const records = Reflect.get(model, list) as readonly object[] | undefined
    return [list, carriedList(records, (record) => (carrier as Carrier<object>)(record, carry))]
  })
  const moved = lists.filter(([list, records]) => records !== Reflect.get(model, list as string))
  return moved.length === 0 ? model : { ...model, ...Object.fromEntries(moved) }
}

type Carrier<R> = (record: R, carry: Carry) => R

/** Where the records of each list name a scope. */
const CARRIERS: { readonly [L in RecordListName]?: Carrier<Records[L]> } = {
  elements: (element, carry) => {
    const { ref, scopes, reportingLines, capabilities } = element
    return withFields(element, {
      ref: ref === undefined ? undefined : carry(ref),
      scopes: carriedList(scopes, carry),
      reportingLines: carriedList(reportingLines, (line) =>
        withFields(line, { to: carried(line.to, carry) }),
      ),
      capabilities: carriedList(capabilities, (capability) =>
        withFields(capability, { aspect: carried(capability.aspect, carry) }),
      ),
    })
  },
  evaluations: (evaluation, carry) => {
    const block = carried(evaluation.block, carry)
    return block === evaluation.block ? evaluation : { ...evaluation, id: evaluationId(block), block }
  },
  decisions: (decision, carry) => {
    const block = decision.chooses && blockOfEvaluationId(decision.chooses.evaluation)
    const chosen = block && carried(block, carry)
    if (chosen === block || !chosen) return decision
    return { ...decision, chooses: { ...decision.chooses!, evaluation: evaluationId(chosen) } }
  },
  assignments: (assignment, carry) =>
    withFields(assignment, {
      reportsTo: carriedList(assignment.reportsTo, (line) =>
        withFields(line, { to: carried(line.to, carry) }),
      ),
    }),
  causes: (cause, carry) =>
    withFields(cause, {
      explains: carriedList(cause.explains, (link) => carried(link, carry)),
      history: carriedList(cause.history, (event) => carried(event, carry)),
    }),
  observations: (observation, carry) =>
    withFields(observation, { history: carriedList(observation.history, (event) => carried(event, carry)) }),
  comments: (comment, carry) => withFields(comment, { from: carried(comment.from, carry) }),
  citations: (citation, carry) => withFields(citation, { principle: carried(citation.principle, carry) }),
  principles: (principle, carry) =>
    withFields(principle, {
      relations: carriedList(principle.relations, (relation) =>
        withFields(relation, { to: carried(relation.to, carry) }),
      ),
    }),
  checkMarks: carryMarkKey,
}

/** A reference to a record; one without a scope means the scope that holds it. */
function carried<Reference extends { readonly scope?: string } | undefined>(
  reference: Reference,
  carry: Carry,
): Reference {
  if (reference?.scope === undefined) return reference
  const scope = carry(reference.scope)
  return scope === reference.scope ? reference : { ...reference, scope }
}

function carriedList<Items extends readonly unknown[] | undefined>(
  items: Items,
  change: (item: NonNullable<Items>[number]) => unknown,
): Items {
  const next = items?.map(change)
  return next?.some((item, at) => item !== items?.[at]) ? (next as unknown as Items) : items
}

function withFields<R extends object>(record: R, fields: Parameters<typeof patched<R>>[1]): R {
  return patched(record, fields).record
}
