/*
 * Turns one difference between two states into a translated sentence. Special cases come first:
 * moved layouts, then references that changed, each with words of their own. What remains picks
 * its key by what changed and how, or a general row key for relations that are no flow, and the
 * names of changed fields are put after it. The tables are typed over the kinds of change, so a
 * new kind without words does not compile.
 */
import type { Change } from '#renderer/model/differences/change.ts'
import { RELATION_LABEL } from '#renderer/model/kinds/relation.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ROW_KEYS } from './changeRows.ts'

/**
 * Asks for a key for each kind of change, so that looking one up in `KEYS` cannot come back empty.
 */
type Keys = { readonly [Kind in Change['kind']]: string }

/** By what has changed. A scope's activity tells the same changes in the same words. */
const KEYS: { readonly [What in Exclude<Change['what'], 'geometry'>]: Keys } = {
  assignment: {
    added: 'activity.assignmentAdded',
    removed: 'activity.assignmentRemoved',
    changed: 'activity.assignmentChanged',
  },
  cause: { added: 'activity.causeAdded', removed: 'activity.causeRemoved', changed: 'activity.causeChanged' },
  checkMark: {
    added: 'change.checkMarkAdded',
    removed: 'change.checkMarkRemoved',
    changed: 'change.checkMarkChanged',
  },
  citation: {
    added: 'activity.citationAdded',
    removed: 'activity.citationRemoved',
    changed: 'activity.citationChanged',
  },
  comment: {
    added: 'activity.commentAdded',
    removed: 'activity.commentRemoved',
    changed: 'activity.commentChanged',
  },
  decision: {
    added: 'activity.decisionAdded',
    removed: 'activity.decisionRemoved',
    changed: 'activity.decisionChanged',
  },
  diagram: {
    added: 'activity.diagramAdded',
    removed: 'activity.diagramDeleted',
    changed: 'activity.diagramChanged',
  },
  element: {
    added: 'activity.elementAdded',
    removed: 'activity.elementDeleted',
    changed: 'activity.elementChanged',
  },
  evaluation: {
    added: 'activity.evaluationAdded',
    removed: 'activity.evaluationRemoved',
    changed: 'activity.evaluationChanged',
  },
  experiment: {
    added: 'activity.experimentAdded',
    removed: 'activity.experimentRemoved',
    changed: 'activity.experimentChanged',
  },
  membership: {
    added: 'change.membershipAdded',
    removed: 'change.membershipRemoved',
    changed: 'change.membershipChanged',
  },
  observation: {
    added: 'activity.observationAdded',
    removed: 'activity.observationRemoved',
    changed: 'activity.observationChanged',
  },
  operatingRule: {
    added: 'activity.operatingRuleChanged',
    removed: 'activity.operatingRuleChanged',
    changed: 'activity.operatingRuleChanged',
  },
  principle: {
    added: 'activity.principleAdded',
    removed: 'activity.principleRemoved',
    changed: 'activity.principleChanged',
  },
  project: {
    added: 'activity.projectSettings',
    removed: 'activity.projectSettings',
    changed: 'activity.projectSettings',
  },
  relation: { added: 'change.flowAdded', removed: 'change.flowRemoved', changed: 'change.flowChanged' },
  responsibility: {
    added: 'activity.responsibilityAdded',
    removed: 'activity.responsibilityRemoved',
    changed: 'activity.responsibilityChanged',
  },
  role: { added: 'activity.roleAdded', removed: 'activity.roleRemoved', changed: 'activity.roleChanged' },
  solution: {
    added: 'activity.solutionAdded',
    removed: 'activity.solutionRemoved',
    changed: 'activity.solutionChanged',
  },
  transition: {
    added: 'activity.planAdded',
    removed: 'activity.planRemoved',
    changed: 'activity.planChanged',
  },
  unitType: {
    added: 'activity.unitTypeAdded',
    removed: 'activity.unitTypeRemoved',
    changed: 'activity.unitTypeChanged',
  },
}

/** One difference between two states of a scope, in words. Fields bear the names that stored files give them. */
export function changeLine(change: Change, s: Translate): string {
  // Names and fields may be absent from a change. The defaults put empty text into the sentence in
  // place of an undefined value.
  const { kind, what, name = '', on = '', fields = [], refChanged, relationType, count = 0 } = change
  // Has to come before the lookup in `KEYS`, which leaves geometry out. Three moves on the view
  // “Today” read as: Changed the layout of “Today” (3).
  if (what === 'geometry') return s('change.geometry', { count, name })
  // A changed reference outweighs the rest: with the fields `ref` and `name` both changed, only
  // the new reference is told, and the field names are left out.
  if (refChanged) {
    const { to } = refChanged
    // `refChanged` being there without a `to` means that the record no longer refers elsewhere, so
    // it is told as defined here. Testing `to` for undefined and not for falsiness keeps an empty
    // path a target.
    if (to === undefined) return s('change.becameDefinition', { name })
    return s('change.becameStandIn', { name, scope: to === ROOT_SCOPE ? s('common.organisation') : to })
  }
  const type = relationType === undefined ? '' : s(RELATION_LABEL[relationType])
  // True also for whatever is no relation at all, so those take their words from `KEYS` too. Only
  // relations of another type than flow go to the row keys, which name the type: an added `uses`
  // from a to b reads as “Added: a → b (Uses)”.
  const isInterface = relationType === undefined || relationType === 'flow'
  const line = s(isInterface ? KEYS[what][kind] : ROW_KEYS[kind], { name, on, type })
  // The finished sentence becomes a part of another one, so the translation decides where the
  // fields stand: `name` and `owner` give “Changed “CRM” (name, owner)”.
  return fields.length > 0 ? s('change.fields', { line, fields: fields.join(', ') }) : line
}
