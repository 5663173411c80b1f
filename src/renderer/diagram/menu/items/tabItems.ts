import type { CanvasMenuFacts, CanvasMenuItem } from '../canvasMenu.ts'
import { separator } from './menuRows.ts'
import { type ViewActionId, viewActions } from './viewActions.ts'

const TAB_ACTION: Readonly<Record<ViewActionId, string>> = {
  open: 'open-view',
  rename: 'rename-diagram',
  settings: 'diagram-settings',
  duplicate: 'duplicate-diagram',
  duplicateAsOf: 'duplicate-diagram-as-of',
  history: 'diagram-history',
  delete: 'delete-diagram',
}

export function tabItems({ tab, readOnly, t }: CanvasMenuFacts): readonly CanvasMenuItem[] {
  if (!tab) return []
  const containers = tab.containers.map(({ id, name }) => ({
    id: `open-view-${id}`,
    label: t('menu.containersOf', { name }),
    action: TAB_ACTION.open,
    args: { diagramId: id },
  }))
  const acts = readOnly ? [] : viewActions({ ...tab, canDuplicateAsOf: true }, t)
  const items = acts.map(({ id, label, danger }, at): CanvasMenuItem[] => {
    const item = { id: TAB_ACTION[id], label, action: TAB_ACTION[id], ...(danger && { danger }) }
    if (danger && at + containers.length > 0) return [separator('sep-delete'), item]
    return at === 0 && containers.length > 0 ? [separator('sep-views'), item] : [item]
  })
  return [...containers, ...items.flat()]
}
