/*
 * Answers the diagram.inspect tool. The view is read from the session, the diagram asked for is
 * looked up, and a table keyed by kind picks the function that describes it. The functions in the
 * table share one signature, so the caller needs to know nothing of the kinds.
 */
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'
import { diagramKind } from '#shared/places/pages.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, type ReadView, readView } from '../session/toolView.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { cut } from './foundList.ts'
import { inspectBoard } from './inspectBoard.ts'
import { inspectChart, inspectConway } from './inspectChart.ts'
import { inspectMap, inspectSheet } from './inspectSheet.ts'
import { inspectTechnology } from './inspectTechnology.ts'

const MOST_SHAPES = 40

/** What is drawn by hand has no cards, but shapes that stand for elements. */
function inspectDrawing({ model }: ReadView, diagram: Diagram, limit = MOST_SHAPES): object {
  // A drawing without links gives an empty list of shapes, and a shape whose element is not in the
  // model keeps its elementId with an undefined name.
  const { elementId, drawing } = diagram
  const shapes = (drawing?.links ?? []).map((link) => ({
    elementId: link.elementId,
    name: model.elements.get(link.elementId)?.name,
    area: link.area,
  }))
  return { ...inspectBoard(model, diagram, limit), elementId, shapes: cut(shapes, limit) }
}

/**
 * Brings inspectBoard to the signature of the table: it wants the model, not the whole view.
 */
const board = (view: ReadView, diagram: Diagram, limit?: number) => inspectBoard(view.model, diagram, limit)

/** Each kind of view in the numbers by which it is judged. */
const INSPECT: {
  /**
   * Mapped over every DiagramKind, so a kind added there does not compile until it has an entry
   * here.
   */
  readonly [Kind in DiagramKind]: (view: ReadView, diagram: Diagram, limit?: number) => object
} = {
  chart: inspectChart,
  container: board,
  conway: inspectConway,
  drawing: inspectDrawing,
  layer7: board,
  map: inspectMap,
  sheet: inspectSheet,
  technology: inspectTechnology,
}

export function inspectView(
  args: CallArguments<'diagram.inspect'>,
  session: AgentSession,
  { shell }: AgentWindow,
): AgentAnswer {
  const view = readView(session, shell)
  const diagram = viewAsked(args, view)
  // A refusal goes back to the agent as it is; past this line the value is a diagram.
  if ('refusal' in diagram) return diagram
  // A limit of null is turned into undefined, because a default parameter fills in for undefined
  // but not for null. Passed on as null it would switch off the limits that the functions set
  // themselves.
  return json(INSPECT[diagramKind(diagram.kind)](view, diagram, args.limit ?? undefined))
}
