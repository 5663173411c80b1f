import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

import type { BoardMenu, MenuPlace } from '../boardMenu.ts'
import type { CanvasMenuTarget } from '../canvasMenuContext.ts'
import { cardItems } from './cardItems.tsx'
import { groupItems } from './groupItems.ts'
import { lineItems } from './lineItems.ts'
import { paneItems } from './paneItems.ts'
import { selectionItems } from './selectionItems.ts'

/** What a board's menu offers for a target; a target without items has no menu. */
export function menuItemsFor(target: CanvasMenuTarget, menu: BoardMenu, at: MenuPlace): readonly MenuEntry[] {
  switch (target.kind) {
    case 'node':
      return cardItems(menu, target.elementId, at)
    case 'edge':
      return lineItems(menu, target.connectionId, at)
    case 'edgeHandle':
      return lineItems(menu, target.connectionId, at, target.index)
    case 'pane':
      return paneItems(menu, at)
    case 'selection':
      return selectionItems(menu, target.elementIds)
    case 'group':
      return groupItems(menu, target.groupId, at)
  }
}
