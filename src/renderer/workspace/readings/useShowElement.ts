import { useState } from 'react'

import type { FocusRequest } from '#renderer/diagram/requests/hostRequests.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import { boardsDrawing } from '#renderer/model/boards/containerBoards.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { drawnIn } from '#renderer/model/findings/drawnIn.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { cardFor } from '#renderer/model/technology/seedTechnologyLandscape.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { given } from '#shared/given.ts'

import type { PageOpeners } from '../openPages/usePageOpeners.ts'
import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'

type At = Pick<FocusRequest, 'field' | 'line'>

/** An element that several boards draw, of which none is up. */
export interface BoardChoice {
  readonly id: string
  readonly name: string
  readonly boards: readonly StoredDiagram[]
  readonly at: At
}

/** Shows an element where it can be seen: on a view that draws it, in the scope that defines it, or in its text. */
export function useShowElement(
  scope: string,
  { current, currentActiveId }: Pick<ModelSession, 'current' | 'currentActiveId'>,
  { openDocumentation }: Pick<PageOpeners, 'openDocumentation'>,
  { focusElement }: Pick<WorkspaceRequests, 'focusElement'>,
) {
  const { moves, services, todayDay, tree } = useParts()
  const { s, toasts } = services
  const [choice, setChoice] = useState<BoardChoice>()

  function land(id: string, { id: view, name }: StoredDiagram, at: At): void {
    if (view !== currentActiveId()) toasts.notify(s('sheet.switchedBoard', { name }), 'info')
    focusElement(id, { ...at, view })
  }

  function show(id: string, at: At = {}): void {
    const model = current()
    const view = pageShowing(model, id, currentActiveId())
    if (view) return focusElement(id, { ...at, view: view.id })

    const boards = boardsDrawing(model, id, todayDay)
    const [first] = boards
    const board =
      boards.find((each) => each.id === currentActiveId()) ?? (boards.length === 1 ? first : undefined)
    if (board) return land(id, board, at)
    const element = model.elements.find((each) => each.id === id)
    if (first) return setChoice({ id, name: element?.name ?? id, boards, at })

    const page = model.diagrams.find((each) => drawsOnPage(each, model, id))
    if (page) return focusElement(id, { ...at, view: page.id })
    const master = element ? undefined : tree.index.lookup(id)?.master
    if (master === undefined || master === scope) return openDocumentation(id)
    return moves.go({ scope: master, page: 'element', id, ...given(at) })
  }

  return {
    show,
    choice,
    choose(boardId: string) {
      const board = choice?.boards.find((each) => each.id === boardId)
      setChoice(undefined)
      if (choice && board) land(choice.id, board, choice.at)
    },
    dismiss: () => setChoice(undefined),
  }
}

/** The view with a page of its own that shows the element before any board: the one that is up, or the chart of a unit. */
function pageShowing(model: StoredModel, id: string, activeId: string): StoredDiagram | undefined {
  const active = model.diagrams.find((view) => view.id === activeId)
  const element = model.elements.find((each) => each.id === id)
  // A technology landscape also shows what other scopes keep.
  if (active?.kind === 'technology' && !element) return active
  if (active && drawsOnPage(active, model, id)) return active
  return element && isUnit(element) && !isStandIn(element)
    ? model.diagrams.find(({ kind }) => kind === 'chart')
    : undefined
}

function drawsOnPage(view: StoredDiagram, { elements }: StoredModel, id: string): boolean {
  if (isBoardKind(view.kind)) return false
  const element = elements.find((each) => each.id === id)
  const hasCard = view.kind === 'technology' && element && cardFor(element.kind, id) !== undefined
  return hasCard || drawnIn({ elements, diagrams: [view] }, id)
}
