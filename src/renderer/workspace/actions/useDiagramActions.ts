import { useState } from 'react'

import {
  findContainerDiagram,
  removeContainerDiagram,
  seedContainerDiagram,
} from '#renderer/model/boards/containerBoards.ts'
import { duplicateDiagram } from '#renderer/model/boards/duplicateBoard.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { type Diagram, toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { newView, type NewViewKind, type ViewSaid } from '#renderer/model/views/newViews.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { undoStep } from '#renderer/session/undoStep.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { PageOpeners } from '../openPages/usePageOpeners.ts'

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

  /** Answers the id of the view once it is there. */
  function create(diagram: Diagram): string | undefined {
    const { id } = diagram
    if (!session.dispatch({ type: 'diagram.create', diagram }, { activeDiagramId: id })) return undefined
    // A page may stand over the views.
    openView(id)
    return id
  }
  const makeView = (kind: NewViewKind, said?: ViewSaid) =>
    create(newView(kind, { model: session.current(), makeId, s }, said))

  const containersOf = (applicationId: string) =>
    seedContainerDiagram(session.current(), applicationId, {
      id: makeId('cd'),
      name: (application) => s('shell.containerDiagram', { name: application }),
    })

  return {
    /** Makes a view and shows it; answers its id once it is there. */
    makeView,
    onCreateContainerDiagram(applicationId: string) {
      const known = findContainerDiagram(session.current(), applicationId)
      const seed = known ?? containersOf(applicationId)
      if (known) openView(known.id)
      else if (seed) create(toDiagram(seed))
    },
    /** For a page that stays, and then leads to the view. */
    addContainerDiagram(applicationId: string) {
      const seed = containersOf(applicationId)
      if (seed) session.dispatch({ type: 'diagram.create', diagram: toDiagram(seed) })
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
      if (makeView('layer7', { name })) setNewDiagramName(undefined)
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
