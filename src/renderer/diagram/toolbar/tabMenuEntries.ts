/*
 * Builds the menu of a view from two lists: entries that open the boards inside its applications,
 * and the acts that `viewActs` allows. Without write access there are no acts, so the menu may
 * hold insides alone or be empty.
 */
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { containerEntries } from './levels.ts'
import { openView } from './openView.ts'
import { viewActs } from './viewActs.ts'

interface TabMenuAsks {
  onDuplicateAsOf(view: StoredDiagram): void
}

/** The insides of what a view shows, and then what can be done to the view. */
export function tabMenuEntries(
  editor: EditorParts,
  view: StoredDiagram,
  { onDuplicateAsOf }: TabMenuAsks,
  t: Translate,
): readonly MenuEntry[] {
  const insides = containerEntries(editor.state.model, view.id).map(({ id, name }) => ({
    label: t('menu.containersOf', { name }),
    onSelect: () => openView(editor, id),
  }))
  const acts = viewActs(editor, view, { onDuplicateAsOf, onHistory: editor.props.diagrams.onHistory }, t)
  // Two insides followed only by an act marked final get no line from here; one act that is not
  // final is enough for it.
  const isParted = insides.length > 0 && acts.some((act) => !act.final)
  return [...insides, ...(isParted ? [{ line: true } as const] : []), ...acts]
}
