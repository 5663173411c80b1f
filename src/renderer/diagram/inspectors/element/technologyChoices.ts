/*
 * Gathers, for one element, what can be offered for it and what is already recorded. Candidates
 * come from the full element list, while the recorded answers are read from lines that have not
 * ended.
 */
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { modelNow, targetsOf } from './relationsNow.ts'

/** What a platform or a platform service can be said to belong to. */
export function technologyChoices(element: Element, model: StoredModel) {
  const now = modelNow(model)
  const isTechnology = element.kind === 'platform' || element.kind === 'platformService'
  const ofKind = (kind: Element['kind']) => model.elements.filter((other) => other.kind === kind)
  // The first matching line wins, so a second maintainer would not show. Without any, the answer
  // is ''.
  const maintained = now.relations.find(
    ({ type, targetId }) => type === 'assigned' && targetId === element.id,
  )
  return {
    isTechnology,
    kin: isTechnology
      ? ofKind(element.kind).filter((other) => other.id !== element.id && !isStandIn(other))
      : [],
    services: ofKind('platformService'),
    realised: targetsOf(now, 'realises', element.id),
    actors: ofKind('actor'),
    maintainer: maintained?.sourceId ?? '',
  }
}
