import { isGoneOn, livenessOf } from '#renderer/model/elements/liveness.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { BoardSelection } from '../../edits/boardSelection.ts'

export interface Gone {
  readonly name: string
  /** Of a card, whose record says more. */
  readonly elementId?: string
  /** A day on which a line can be seen. */
  readonly thereOn?: string | undefined
}

/** What of a selection was there on a day, and by its own days is there no more. */
export function goneOnDay(
  { elementIds, connectionIds }: BoardSelection,
  { before, after, day }: { readonly before: StoredModel; readonly after: StoredModel; readonly day: string },
  t: Translate,
): readonly Gone[] {
  const elements = recordsById(after.elements)
  const cards = elementIds.flatMap((id): Gone[] => {
    const [was, now] = [recordsById(before.elements).get(id), elements.get(id)]
    if (!was || !now || isGoneOn(was, day) || !isGoneOn(now, day)) return []
    return [{ name: now.name, elementId: id }]
  })
  if (connectionIds.length === 0 || before.relations === after.relations) return cards

  const [earlier, later] = [livenessOf(before), livenessOf(after)]
  const lines = connectionIds.flatMap((id): Gone[] => {
    const [was, now] = [recordsById(before.relations).get(id), recordsById(after.relations).get(id)]
    if (!was || !now || !earlier.windowHolds(was, day) || later.windowHolds(now, day)) return []
    const { validFrom, validUntil } = later.windowOf(now)
    const nameOf = (end: string) => elements.get(end)?.name ?? '?'
    return [
      {
        name: t('canvas.edgeName', { source: nameOf(now.sourceId), target: nameOf(now.targetId) }),
        thereOn: isDay(validFrom) && validFrom > day ? validFrom : validUntil,
      },
    ]
  })
  return [...cards, ...lines]
}
