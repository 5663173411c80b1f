import type { AddRequest, EditorOwnership, ExistingRow } from '#renderer/diagram/editorShell/editorParts.ts'
import { allowedKindsOn } from '#renderer/diagram/palette/allowedKindsOn.ts'
import { newCardCommands, placeForNewCard } from '#renderer/model/boards/landscapeSheet.ts'
import { figuresIn, slotObstaclesOn } from '#renderer/model/boards/seedPlacement.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'

import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'

/** The elements of the scope that the open board does not show yet, and the way to bring one onto it. */
export function useLibrary(
  session: ModelSession,
  { focusElement }: Pick<WorkspaceRequests, 'focusElement'>,
): Pick<EditorOwnership, 'existingRows' | 'onPickExisting'> {
  const open = () => {
    const model = session.current()
    return { model, board: model.diagrams.find(({ id }) => id === session.currentActiveId()) }
  }
  return {
    existingRows() {
      const { model, board } = open()
      return board ? missingOn(board, model) : []
    },
    async onPickExisting(id: string, at?: AddRequest['at']) {
      const { model, board } = open()
      const element = board && missingOn(board, model).find((row) => row.id === id)
      if (!board || !element) return false
      const figureOf = figuresIn(model)
      const obstacles = slotObstaclesOn(board, model.relations, figureOf)
      const card = placeForNewCard({ ...element, ...at }, board, id, figureOf, obstacles)
      const commands = newCardCommands({ model, diagram: board }, card)
      const hasLanded = session.dispatch(transaction(commands)) !== undefined
      if (hasLanded) focusElement(id)
      return hasLanded
    },
  }
}

function missingOn(board: StoredDiagram, { elements }: StoredModel): readonly ExistingRow[] {
  const shown = new Set(board.members.map(({ id }) => id))
  const kinds: readonly ElementKind[] = allowedKindsOn(board)
  return elements
    .filter(({ id, kind, parentId }) => {
      const isElsewhere = kind === 'component' && parentId !== board.applicationElementId
      return kinds.includes(kind) && !shown.has(id) && !isElsewhere
    })
    .toSorted((one, other) => one.name.localeCompare(other.name))
}
