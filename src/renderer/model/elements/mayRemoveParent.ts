import type { Element } from '../kinds/element.ts'
import { childrenOf } from './childrenOf.ts'

export type MayRemove =
  | { readonly ok: true }
  | { readonly ok: false; readonly reason: 'sheet.deleteChildrenFirst'; readonly count: number }

/** Whether an element may be taken away where a tree is drawn: not before all that lies inside it. */
export function mayRemoveParent(elements: ReadonlyMap<string, Element>, id: string): MayRemove {
  const count = childrenOf(elements, id).length
  return count === 0 ? { ok: true } : { ok: false, reason: 'sheet.deleteChildrenFirst', count }
}
