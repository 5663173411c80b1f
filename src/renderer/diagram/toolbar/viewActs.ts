import type { MenuAct } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { type ViewActionId, viewActions } from '../menu/items/viewActions.ts'

interface ViewActsAsked {
  readonly onDuplicateAsOf?: ((view: StoredDiagram) => void) | undefined
  readonly onHistory?: ((id: string) => void) | undefined
}

/** What can be done to a view that may be written, as rows of a menu. */
export function viewActs(
  { props: { diagrams }, dialogs, writable }: EditorParts,
  view: StoredDiagram,
  { onDuplicateAsOf, onHistory }: ViewActsAsked,
  t: Translate,
): readonly MenuAct[] {
  if (!writable) return []
  const { id, name, kind } = view
  const { onRename, onDuplicate, onDelete } = diagrams
  const does: { readonly [Id in ViewActionId]?: () => void } = {
    rename: () => dialogs.setRenameDiagramTarget({ id, name }),
    duplicate: () => onDuplicate?.(id),
    duplicateAsOf: () => onDuplicateAsOf?.(view),
    history: () => onHistory?.(id),
    delete: () => onDelete?.(id),
  }
  const facts = {
    canRename: Boolean(onRename),
    // Two insides of one application would give two answers to what is in it.
    canDuplicate: Boolean(onDuplicate) && kind !== 'container',
    canDuplicateAsOf: Boolean(onDuplicateAsOf),
    canHistory: Boolean(onHistory),
    canDelete: Boolean(onDelete),
  }
  return viewActions(facts, t).flatMap(({ id: act, label, danger }) => {
    const onSelect = does[act]
    return onSelect ? [{ label, onSelect, ...(danger && { final: true }) }] : []
  })
}
