import { isFlow } from '../elements/landings.ts'
import type { Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { KnownElements } from './knownElements.ts'

/** The lines that a stand-in brings along: those to elements that the scope holds, as they are kept elsewhere. */
export function rowsToImport(
  rows: ReturnType<KnownElements['rowsOf']>,
  id: string,
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
): readonly Relation[] {
  const held = new Set(elements.map((element) => element.id))
  const lines = new Set(relations.map((relation) => relation.id))
  const brought = new Map<string, Relation>()
  for (const { relation } of rows) {
    const { sourceId, targetId } = relation
    const other = sourceId === id ? targetId : sourceId
    if (!isFlow(relation) || lines.has(relation.id) || other === id || !held.has(other)) continue
    if (!brought.has(relation.id)) brought.set(relation.id, relation)
  }
  const isThere = (line: string) => lines.has(line) || brought.has(line)
  const whole = [...brought.values()].map(({ refines, ...line }): Relation =>
    refines !== undefined && isThere(refines) ? { ...line, refines } : line,
  )
  // A line has to be there before another can refine it.
  return [...whole.filter(({ refines }) => !refines), ...whole.filter(({ refines }) => refines)]
}
