import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { fold, queryTokens } from '#renderer/model/lists/searchStems.ts'
import { byName } from '#shared/order.ts'
import { readOnce } from '#shared/readOnce.ts'

/** Whoever does not find it among these writes another word. */
const SEARCH_RESULT_LIMIT = 20

export interface ElementHit {
  readonly element: Element
  /** The view that shows it: the open one before all others. */
  readonly view: StoredDiagram | undefined
}

/** The elements that hold all the words, those on the open view first. */
export function searchElements(
  { elements, diagrams }: StoredModel,
  query: string,
  activeDiagramId: string,
  limit = SEARCH_RESULT_LIMIT,
): readonly ElementHit[] {
  const tokens = queryTokens(query)
  if (tokens.length === 0) return []

  const start = fold(query.trim())
  const active = diagrams.find(({ id }) => id === activeDiagramId)
  const here = new Set(active?.members.map(({ id }) => id))
  const elsewhere = firstViews(diagrams)
  const rankOf = (id: string, name: string) => {
    if (!elsewhere.has(id)) return 4
    return (here.has(id) ? 0 : 2) + (name.startsWith(start) ? 0 : 1)
  }

  const byRank: Element[][] = [[], [], [], [], []]
  for (const element of inNameOrder(elements)) {
    const { name, fields } = wordsOf(element)
    if (tokens.every((token) => fields.includes(token))) byRank[rankOf(element.id, name)]?.push(element)
  }
  return byRank
    .flat()
    .slice(0, limit)
    .map((element) => ({ element, view: here.has(element.id) ? active : elsewhere.get(element.id) }))
}

const inNameOrder = readOnce((elements: readonly Element[]) =>
  elements.toSorted((one, other) => byName(one.name, other.name)),
)

const wordsOf = readOnce(({ name, category, vendor, technology }: Element) => ({
  name: fold(name),
  fields: fold([name, category, vendor, technology].filter(Boolean).join(' ')),
}))

const firstViews = readOnce((diagrams: readonly StoredDiagram[]) => {
  const first = new Map<string, StoredDiagram>()
  for (const view of diagrams) {
    for (const { id } of view.members) if (!first.has(id)) first.set(id, view)
  }
  return first
})
