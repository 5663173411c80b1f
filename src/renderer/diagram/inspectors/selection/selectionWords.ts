import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { BoardSelection } from '../../edits/boardSelection.ts'
import { lineEndsWords } from '../line/lineEndsWords.ts'

interface Counts {
  readonly elementCount: number
  /** Those that the model holds. */
  readonly elements: readonly Element[]
  readonly lineCount: number
  readonly groupCount: number
}

/** What kinds of things are selected, and how many of each. */
export function selectionWords(
  { elementCount, elements, lineCount, groupCount }: Counts,
  t: Translate,
): string {
  const counted = (count: number, one: string, other: string) =>
    count > 0 ? [t(count === 1 ? one : other, { count })] : []
  const kinds = new Set(elements.map(({ kind }) => kind))
  const [kind] = kinds
  const isOneKind = elementCount > 1 && elements.length === elementCount && kinds.size === 1
  return [
    ...(isOneKind && kind
      ? [`${elementCount} × ${kindLabel(kind, t)}`]
      : counted(elementCount, 'inspector.elementsOne', 'inspector.elementsOther')),
    ...counted(lineCount, 'inspector.connectionsOne', 'inspector.connectionsOther'),
    ...counted(groupCount, 'inspector.groupsOne', 'inspector.groupsOther'),
  ].join(', ')
}

export interface SelectionItem {
  readonly id: string
  readonly label: string
  /** The selection without this item. */
  readonly without: BoardSelection
}

export function selectionItems(
  selection: BoardSelection,
  { elements, relations }: StoredModel,
  diagram: StoredDiagram,
): readonly SelectionItem[] {
  const names = new Map(elements.map(({ id, name }) => [id, name]))
  const lines = recordsById(relations)
  const groups = new Map(diagram.groups?.map(({ id, name }) => [id, name]))
  const nameOf = (id: string) => names.get(id) ?? id
  const lineName = (id: string) => {
    const line = lines.get(id)
    return line ? lineEndsWords(line, nameOf) : id
  }
  const items = (list: keyof BoardSelection, labelOf: (id: string) => string) =>
    selection[list].map((id) => ({
      id,
      label: labelOf(id),
      without: { ...selection, [list]: selection[list].filter((other) => other !== id) },
    }))
  return [
    ...items('elementIds', nameOf),
    ...items('connectionIds', lineName),
    ...items('domainGroups', (id) => groups.get(id) ?? id),
  ]
}
