/*
 * Finds the boards on which an element is a member and not yet retired, judged by the board's own
 * day before the caller's. An unknown element is on none.
 */
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { isDay, today } from '#renderer/model/days/storedDays.ts'
import type { Element } from '#renderer/model/elements/element.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'

/** The boards that draw an element, each on its own day or else on the given one. */
export function boardsDrawing(
  { elements, diagrams }: StoredModel,
  elementId: string,
  day = today(),
): readonly StoredDiagram[] {
  const element = elements.find(({ id }) => id === elementId)
  if (!element) return []
  return diagrams.filter(
    ({ kind, members, asOf }) =>
      isBoardKind(kind) && members?.some(({ id }) => id === elementId) && !isGoneOn(element, asOf ?? day),
  )
}

function isGoneOn({ lifecycle, lifecycleDates }: Element, day: string): boolean {
  // A stored day outranks the lifecycle, and the element is gone from that day itself onwards.
  // Without one, a retired element is missing whatever the day.
  const retired = lifecycleDates?.retired
  return isDay(retired) ? retired <= day : lifecycle === 'retired'
}
