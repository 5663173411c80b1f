import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'

import { useDraftSurface } from '#renderer/kit/drafts/DraftArea.tsx'
import type { DraftSurface } from '#renderer/kit/drafts/heldDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import {
  type BoardSelection,
  pruneSelection,
  renameSelected,
  selectionCount,
} from '../edits/boardSelection.ts'
import { boardActions, type EditorActions } from './boardActions.ts'
import { liveEditor, type NextSelection } from './liveEditor.ts'

export interface EditorState {
  readonly model: StoredModel
  readonly selection: BoardSelection
  setSelection(next: NextSelection): void
  /** The inspector of what is selected, as a place to write in. */
  readonly surface: DraftSurface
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
export function useEditorState(): EditorState {
  const { t } = useStrings()
  const session = useScopeSession()
  const { model, activeDiagramId, steps } = session
  const latest = useLatest({ session, t })
  const surface = useDraftSurface()
  const [live] = useState(() => liveEditor(() => latest.current.session, surface))
  const [actions] = useState(() => boardActions(live, () => latest.current))
  const { selection, geometryVersion, tokens } = useSyncExternalStore(live.subscribe, live.state)

  useEffect(() => steps.onTurned(live.turned), [steps, live])
  useEffect(
    () => steps.onRenamed((newIds) => live.select((current) => renameSelected(current, newIds))),
    [steps, live],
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
    surface,
    ...onlySelected(model, selection),
    actions,
    geometryVersion,
    commitToken: tokens.current,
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
