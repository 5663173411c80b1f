import type { Element } from '#renderer/model/kinds/element.ts'
import { fold } from '#renderer/model/lists/searchStems.ts'
import { readOnce } from '#shared/readOnce.ts'

import type { WriteView } from '../session/toolView.ts'

type Called = Pick<Element, 'id' | 'kind' | 'name'>

/** What is of its kind and called the same, in any scope. People spell one thing in several ways: "Price-Book". */
export function sameName(
  element: Called,
  { model, scope, tree }: Pick<WriteView, 'model' | 'scope' | 'tree'>,
): readonly object[] {
  const isSame = (other: Called) =>
    other.kind === element.kind && other.id !== element.id && letters(other) === letters(element)
  const here = [...model.elements.values()].filter(isSame)
  const elsewhere = tree
    .index()
    .entries()
    .filter(({ id, master }) => master !== undefined && master !== scope && !model.elements.has(id))
    .filter(isSame)
  return [
    ...here.map(({ id, name }) => ({ id, name })),
    ...elsewhere.map(({ id, name, master }) => ({ id, name, scope: master })),
  ]
}

const letters = readOnce(({ name }: Called) => {
  const folded = fold(name)
  return folded.replace(/[^\p{L}\p{N}]/gu, '') || folded
})
