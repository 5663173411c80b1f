/*
 * Tidies or reroutes a view at an agent's request. A sheet is changed through a command by
 * landCommand, without the renderer. A board is laid out by the renderer on screen: layOut waits
 * for its turn in onScreen, brings the view up, runs the act and answers with the numbers of the
 * new state. Other kinds are refused before anything is shown.
 */
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import { landCommand, withRevision } from '../calls/landCommand.ts'
import { viewShown } from '../calls/viewShown.ts'
import type { AgentSession } from '../session/agentSession.ts'
import { type AgentWindow, writeView } from '../session/toolView.ts'
import { tidySheet } from '../sheets/placingOnSheet.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { wrong } from '../writes/wrong.ts'
import { inspectBoard } from './inspectBoard.ts'
import { onScreen, wouldHideDraft } from './onScreen.ts'

/** Lays a board out as the person's own button does; a sheet only forgets the places that were given by hand. */
export function tidyView(
  args: CallArguments<'diagram.tidy'>,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> | AgentAnswer {
  const view = writeView(session, window.shell)
  const diagram = viewAsked(args, view)
  // A refusal takes the second branch as well, where layOut looks the diagram up itself and
  // returns what it finds.
  return !('refusal' in diagram) && diagram.kind === 'sheet'
    ? landCommand(tidySheet(args, diagram, view), session, window)
    : layOut('tidy', args, session, window)
}

export function routeView(
  args: CallArguments<'diagram.route'>,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> | AgentAnswer {
  return layOut('route', args, session, window)
}

/**
 * The act is both the choice of operation and the name of the renderer method that is called, so
 * the two names here must match methods of the renderer.
 */
function layOut(
  act: 'route' | 'tidy',
  args: CallArguments<'diagram.route'>,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> | AgentAnswer {
  const diagram = viewAsked(args, { model: session.indexed(), activeDiagramId: session.activeDiagramId() })
  if ('refusal' in diagram) return diagram
  const { id, kind } = diagram
  // Refused here, ahead of onScreen, so a wrong kind leaves the person's screen as it is. A chart
  // is answered with "a chart is laid out: there is nothing to tidy or route".
  if (!isBoardKind(kind)) {
    const way = kind === 'drawing' ? 'made by hand' : 'laid out'
    return wrong(`a ${kind} is ${way}: there is nothing to tidy or route`)
  }

  const stopped = new AbortController()
  // Listening starts before the wait for the screen, so a stop during that wait also aborts the
  // signal. Without a shell, leave is undefined, which finally accepts.
  const leave = window.shell?.driving.onStop(() => stopped.abort())
  return onScreen(session, window, async (renderer) => {
    // Asked when the turn has come, not when the call came in, since the person may have begun a
    // draft in between. It has to precede viewShown, which changes the screen.
    const refusal = wouldHideDraft(id, session, window)
    if (refusal) return refusal
    await viewShown(id, session, window)
    // The act names no diagram and works on what is shown, so the show must have finished first.
    await renderer.show(id)
    await renderer[act]({ origin: 'agent', signal: stopped.signal })
    // Read again because the layout may have changed the model; numbers from the diagram found at
    // the start would describe the old places. That one serves only if the id is no longer in the
    // model.
    const model = session.indexed()
    return withRevision(json(inspectBoard(model, model.diagrams.get(id) ?? diagram)), session)
  }).finally(leave)
}
