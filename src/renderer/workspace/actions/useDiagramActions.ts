import { useState } from 'react'

import {
  findContainerDiagram,
  removeContainerDiagram,
  seedContainerDiagram,
} from '#renderer/model/boards/containerBoards.ts'
import { duplicateDiagram } from '#renderer/model/boards/duplicateBoard.ts'
import { newBoard } from '#renderer/model/boards/newBoard.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { PageOpeners } from '../openPages/usePageOpeners.ts'
import { undoStep } from './undoStep.ts'

export type DiagramActions = ReturnType<typeof useDiagramActions>

/** What a person does with the views of the scope, and the questions that come before. */
export function useDiagramActions(session: ModelSession, { openView }: Pick<PageOpeners, 'openView'>) {
  const { props, services } = useParts()
  const { makeId } = props
  const { s, toasts } = services
  const { notify } = toasts
  const [newDiagramName, setNewDiagramName] = useState<string>()
  const [toDelete, setToDelete] = useState<string>()
  const { model } = session

  const createView = (diagram: StoredDiagram): boolean => {
    const command = { type: 'diagram.create', diagram: toDiagram(diagram) }
    const hasLanded = session.dispatch(command, { activeDiagramId: diagram.id }) !== undefined
    // A page may stand over the views.
    if (hasLanded) openView(diagram.id)
    return hasLanded
  }

  return {
    /** Makes a view and shows it; answers whether it landed. */
    createView,
    onCreateContainerDiagram(applicationId: string) {
      const known = findContainerDiagram(session.current(), applicationId)
      const name = (application: string) => s('shell.containerDiagram', { name: application })
      const seed = known ?? seedContainerDiagram(session.current(), applicationId, { id: makeId('cd'), name })
      if (known) openView(known.id)
      else if (seed) createView(seed)
    },
    onRenameDiagram: (id: string, name: string) =>
      void session.dispatch({ type: 'diagram.rename', id, name }),
    onDuplicateDiagram(id: string, asOf?: string) {
      const source = session.indexed().diagrams.get(id)
      if (!source) return
      const newId = makeId(source.kind === 'layer7' ? 'l7' : 'cd')
      const copy = duplicateDiagram(session.indexed(), id, newId, (name) => s('shell.copyOf', { name }))
      if (!copy) return
      const command: Command =
        asOf === undefined
          ? copy
          : transaction([copy, { type: 'diagram.update', id: newId, patch: { asOf } }])
      if (session.dispatch(command, { activeDiagramId: newId })) {
        openView(newId)
        notify(s('shell.duplicated', { name: source.name }), 'success')
      }
    },

    newDiagramName,
    setNewDiagramName,
    onCreateLayer7Diagram: () => setNewDiagramName(s('common.newDiagram')),
    confirmNewDiagram() {
      const name = newDiagramName?.trim()
      if (!name) return
      const hasLanded = createView(newBoard(session.current(), { id: makeId('l7'), name }))
      if (hasLanded) setNewDiagramName(undefined)
    },

    diagramToDelete: model.diagrams.find(({ id }) => id === toDelete),
    requestDeleteDiagram: (id: string) => setToDelete(id),
    cancelDeleteDiagram: () => setToDelete(undefined),
    confirmDeleteDiagram() {
      const view = toDelete === undefined ? undefined : session.indexed().diagrams.get(toDelete)
      if (!view) return setToDelete(undefined)
      const isUp = session.currentActiveId() === view.id
      const remove = removeContainerDiagram(session.current(), view.id)
      if (!session.dispatch(remove ?? { type: 'diagram.delete', id: view.id })) return undefined
      setToDelete(undefined)
      const undo = undoStep(session)
      notify(s('common.deleted', { name: view.name }), 'success', {
        label: s('toolbar.undo'),
        onClick() {
          if (!undo()) notify(s('shell.undoPassed'), 'info')
          else if (isUp) openView(view.id)
        },
      })
    },
  }
}
