import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { containerEntries } from './levels.ts'
import { openView } from './openView.ts'

interface TabMenuAsks {
  onDuplicateAsOf(view: StoredDiagram): void
}

/** The insides of what a view shows, and then what can be done to the view. */
export function tabMenuEntries(
  parts: EditorParts,
  view: StoredDiagram,
  { onDuplicateAsOf }: TabMenuAsks,
  t: Translate,
): readonly MenuEntry[] {
  const insides = containerEntries(parts.state.model, view.id).map(({ id, name }) => ({
    label: t('menu.containersOf', { name }),
    onSelect: () => openView(parts.props, id),
  }))
  const acts = parts.writable ? viewActions(parts, view, onDuplicateAsOf, t) : []
  const isParted = insides.length > 0 && acts.some((act) => !act.final)
  return [...insides, ...(isParted ? [{ line: true } as const] : []), ...acts]
}

function viewActions(
  { props: { diagrams }, dialogs }: EditorParts,
  view: StoredDiagram,
  onDuplicateAsOf: TabMenuAsks['onDuplicateAsOf'],
  t: Translate,
) {
  const { id, name, kind } = view
  // Two insides of one application would give two answers to what is in it.
  const onDuplicate = kind === 'container' ? undefined : diagrams.onDuplicate
  const { onRename, onHistory, onDelete } = diagrams
  const offered = (does: unknown, label: string, onSelect: () => void, final?: true) =>
    does ? [{ label: t(label), onSelect, ...(final && { final }) }] : []
  return [
    ...offered(onRename, 'menu.renameDiagram', () => dialogs.setRenameDiagramTarget({ id, name })),
    ...offered(onDuplicate, 'menu.duplicateDiagram', () => onDuplicate?.(id)),
    ...offered(onDuplicate, 'menu.duplicateDiagramAsOf', () => onDuplicateAsOf(view)),
    ...offered(onHistory, 'common.history', () => onHistory?.(id)),
    ...offered(onDelete, 'menu.deleteDiagram', () => onDelete?.(id), true),
  ]
}
