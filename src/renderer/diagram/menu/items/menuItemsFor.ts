import type { CanvasMenuFacts, CanvasMenuItem } from '../canvasMenu.ts'
import type { CanvasMenuTarget } from '../canvasMenuContext.ts'
import { groupItems } from './groupItems.ts'
import { lineItems } from './lineItems.ts'
import { nodeItems } from './nodeItems.ts'
import { paneItems } from './paneItems.ts'
import { selectionItems } from './selectionItems.ts'
import { tabItems } from './tabItems.ts'

/** What a board's menu offers for a target; a target without items has no menu. */
export function menuItemsFor(target: CanvasMenuTarget, facts: CanvasMenuFacts): readonly CanvasMenuItem[] {
  switch (target.kind) {
    case 'node':
      return nodeItems(facts)
    case 'edge':
      return lineItems(facts)
    case 'edgeHandle':
      return lineItems(facts, target.index)
    case 'pane':
      return paneItems(facts)
    case 'selection':
      return selectionItems(facts)
    case 'group':
      return groupItems(facts)
    case 'tab':
      return tabItems(facts)
  }
}
