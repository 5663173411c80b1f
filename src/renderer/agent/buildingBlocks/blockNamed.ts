import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { BlockReference } from '#renderer/model/kinds/evaluation.ts'
import type { IndexedElement } from '#renderer/model/treeIndex/indexEntry.ts'

import type { WriteView } from '../session/toolView.ts'

interface KeptBlock {
  readonly scope: string
  readonly block: IndexedElement
}

type Seen = Pick<WriteView, 'model' | 'scope' | 'tree'>

/** A building block of the open scope, else of any other. */
export function blockNamed(id: string | null, view: Seen): KeptBlock | undefined {
  const block = blockHere(id, view)
  return block ? { scope: view.scope, block } : blocksElsewhere(view).find((kept) => kept.block.id === id)
}

/** A building block where a record says that it is kept. */
export function blockAt({ scope, id }: BlockReference, view: Seen): IndexedElement | undefined {
  if (scope === view.scope) return blockHere(id, view)
  return blocksElsewhere(view).find((kept) => kept.scope === scope && kept.block.id === id)?.block
}

export function blockHere(id: string | null, { model }: Pick<Seen, 'model'>): IndexedElement | undefined {
  const element = model.elements.get(id ?? '')
  return element?.kind === 'buildingBlock' && !isStandIn(element) ? element : undefined
}

function blocksElsewhere({ scope, tree }: Seen): readonly KeptBlock[] {
  return tree
    .index()
    .buildingBlocks()
    .filter((kept) => kept.scope !== scope)
}

/** One of a block's records, as somebody names it: by its id, or by its words in any case. */
export function recordSaid<Held extends { readonly id: string }>(
  records: readonly Held[] | undefined,
  said: string,
  wordsOf: (record: Held) => string,
): Held | undefined {
  const plain = (words: string) => words.trim().toLowerCase()
  return (
    records?.find(({ id }) => id === said) ?? records?.find((each) => plain(wordsOf(each)) === plain(said))
  )
}
