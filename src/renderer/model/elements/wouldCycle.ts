import type { Element } from '../kinds/element.ts'

/** Whether an element would lie inside itself under this parent. */
export function wouldCycle(elements: readonly Element[], elementId: string, parentId?: string): boolean {
  const parents = new Map(elements.map((element) => [element.id, element.parentId]))
  const passed = new Set<string>()
  let above = parentId
  while (above !== undefined && !passed.has(above)) {
    if (above === elementId) return true
    passed.add(above)
    above = parents.get(above)
  }
  return false
}
