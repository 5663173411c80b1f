import type { MenuAct, MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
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
  const mayDuplicate = onDuplicate && kind !== 'container'
  const offered = (may: unknown, act: MenuAct) => (may ? [act] : [])
  return [
    ...offered(onRename, {
      label: t('menu.renameDiagram'),
      onSelect: () => dialogs.setRenameDiagramTarget({ id, name }),
    }),
    ...offered(mayDuplicate, { label: t('menu.duplicateDiagram'), onSelect: () => onDuplicate?.(id) }),
    ...offered(mayDuplicate && onDuplicateAsOf, {
      label: t('menu.duplicateDiagramAsOf'),
      onSelect: () => onDuplicateAsOf?.(view),
    }),
    ...offered(onHistory, { label: t('common.history'), onSelect: () => onHistory?.(id) }),
    ...offered(onDelete, { label: t('menu.deleteDiagram'), final: true, onSelect: () => onDelete?.(id) }),
  ]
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
