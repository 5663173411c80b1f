import { useState } from 'react'

import type { FocusRequest } from '#renderer/diagram/requests/hostRequests.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { viewsShowing } from '#renderer/model/search/viewsShowing.ts'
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

  function land(id: string, { id: view, kind, name }: StoredDiagram, at: At): void {
    if (isBoardKind(kind) && view !== currentActiveId())
      toasts.notify(s('sheet.switchedBoard', { name }), 'info')
    focusElement(id, { ...at, view })
  }

  function show(id: string, at: At = {}): void {
    const model = current()
    const views = viewsShowing(id, { index: tree.index, model, activeId: currentActiveId(), day: todayDay })
    const [view] = views
    const element = model.elements.find((each) => each.id === id)
    if (views.length > 1) return setChoice({ id, name: element?.name ?? id, boards: views, at })
    if (view) return land(id, view, at)

    const master = element ? undefined : tree.index.lookup(id)?.master
    if (master === undefined || master === scope) return openDocumentation(id, at.field)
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
