import type { MenuAct, MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { viewMenu } from '#renderer/records/views/viewMenu.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'

interface ViewActsAsked {
  readonly onDuplicateAsOf?: ((view: StoredDiagram) => void) | undefined
  readonly onHistory?: ((id: string) => void) | undefined
}

/** What can be done to a view that may be written, in one order wherever it is offered. */
export function viewActs(
  { props: { diagrams }, dialogs, writable }: EditorParts,
  view: StoredDiagram,
  { onDuplicateAsOf, onHistory }: ViewActsAsked,
  t: Translate,
): readonly MenuAct[] {
  if (!writable) return []
  const { id, name, kind } = view
  const { onRename, onDuplicate, onDelete } = diagrams
  // Two insides of one application would give two answers to what is in it.
  const mayDuplicate = kind === 'container' ? undefined : onDuplicate
  return viewMenu(
    {
      rename: onRename && (() => dialogs.setRenameDiagramTarget({ id, name })),
      settings: isBoardKind(kind) ? () => dialogs.setSettingsDiagramId(id) : undefined,
      duplicate: mayDuplicate && (() => mayDuplicate(id)),
      duplicateAsOf: mayDuplicate && onDuplicateAsOf && (() => onDuplicateAsOf(view)),
      history: onHistory && (() => onHistory(id)),
      remove: onDelete && (() => onDelete(id)),
    },
    t,
  )
}

/** The last menu of the bar over a view. */
export function moreEntries(editor: EditorParts, t: Translate): readonly MenuEntry[] {
  const acts = viewActs(editor, editor.kept, {}, t)
  return [
    ...acts,
    ...(acts.length > 0 ? [{ line: true } as const] : []),
    { label: t('toolbar.shortcuts'), shortcut: '?', onSelect: editor.dialogs.openHelp },
  ]
}
