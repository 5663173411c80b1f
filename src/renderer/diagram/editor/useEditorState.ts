import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type IdPolicy, idPolicy, idsIn } from '#renderer/model/lists/ids.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Language } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { boardActions } from './boardActions.ts'
import {
  type BoardSelection,
  type NewIds,
  pruneSelection,
  renameSelected,
  selectionCount,
} from './boardSelection.ts'
import type { EditorActions } from './editorActions.ts'
import { liveEditor, type NextSelection } from './liveEditor.ts'

export interface EditorInputs {
  readonly document: { readonly model: StoredModel; readonly activeDiagramId: string }
  readonly editing: EditorSession
  readonly language?: { readonly value?: Language | undefined } | undefined
}

/** The open scope, as far as a board editor needs it. */
export interface EditorSession {
  /** Answers the model after the change, the same one when nothing changed, or nothing when it was refused. */
  dispatch(command: Command): StoredModel | undefined
  readonly readOnly?: boolean | undefined
  readonly ids?: IdPolicy | undefined
  /** Who gave an element another name last. */
  renamedBy?: ((id: string) => string | undefined) | undefined
  readonly history: EditorHistory
}

export interface EditorHistory {
  undo(): void
  redo(): void
  readonly canUndo: boolean
  readonly canRedo: boolean
  /** The menu of the window answers the keys for undo and redo. */
  readonly keysOwnedByHost?: boolean | undefined
  /** Hears every undo and redo, whoever asked for it. */
  onMoved(listener: () => void): () => void
  onRenamed(listener: (newIds: NewIds) => void): () => void
}

export interface EditorState extends Pick<EditorHistory, 'canRedo' | 'canUndo' | 'redo' | 'undo'> {
  readonly model: StoredModel
  readonly selection: BoardSelection
  setSelection(next: NextSelection): void
  /** Each of these three only while nothing else is selected. */
  readonly selectedElement: Element | undefined
  readonly selectedConnection: Relation | undefined
  readonly selectedDomainGroup: string | undefined
  readonly actions: EditorActions
  /** Counts up whenever a change made here moved, added or removed things on a board. */
  readonly geometryVersion: number
  /** That of the newest step; a pass that follows it may join it. Empty before the first and after an undo. */
  readonly commitToken: string
}

/** What is selected on the boards of an open editor, and the only way by which it changes the model. */
export function useEditorState(inputs: EditorInputs): EditorState {
  const { document, editing } = inputs
  const { model, activeDiagramId } = document
  const { onMoved, onRenamed, undo, redo, canUndo, canRedo } = editing.history

  const latest = useLatest(inputs)
  const [live] = useState(() =>
    liveEditor(() => {
      const { document: drawn, editing: session } = latest.current
      return {
        ...drawn,
        readOnly: session.readOnly ?? false,
        dispatch: (command) => session.dispatch(command),
      }
    }),
  )
  const [ownIds] = useState(() => idPolicy(() => idsIn(live.model())))
  const ids = editing.ids ?? ownIds
  const actions = useMemo(
    () =>
      boardActions(live, ids, () => {
        const { editing: session, language } = latest.current
        return { t: translator(language?.value ?? 'en'), renamedBy: (id) => session.renamedBy?.(id) }
      }),
    [live, ids, latest],
  )
  const { selection, geometryVersion, tokens } = useSyncExternalStore(live.subscribe, live.state)

  useEffect(() => onMoved(live.turned), [onMoved, live])
  useEffect(
    () => onRenamed((newIds) => live.select((current) => renameSelected(current, newIds))),
    [onRenamed, live],
  )
  // Before the screen is seen, so that it never shows what is gone as selected.
  useLayoutEffect(
    () => live.select((current) => pruneSelection(current, model, activeDiagramId)),
    [live, model, activeDiagramId],
  )

  return {
    model,
    selection,
    setSelection: live.select,
    ...onlySelected(model, selection),
    actions,
    geometryVersion,
    commitToken: tokens.current,
    undo,
    redo,
    canUndo,
    canRedo,
  }
}

function onlySelected(
  { elements, relations }: StoredModel,
  selection: BoardSelection,
): Pick<EditorState, 'selectedConnection' | 'selectedDomainGroup' | 'selectedElement'> {
  const isOne = selectionCount(selection) === 1
  const [[elementId], [lineId], [groupId]] = isOne
    ? [selection.elementIds, selection.connectionIds, selection.domainGroups]
    : [[], [], []]
  return {
    selectedElement: elementId === undefined ? undefined : elements.find(({ id }) => id === elementId),
    selectedConnection: lineId === undefined ? undefined : relations.find(({ id }) => id === lineId),
    selectedDomainGroup: groupId,
  }
}
