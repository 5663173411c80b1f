import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { TreeNode } from '#renderer/records/treeList/treeRows.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { groupOf } from '../edits/fieldEdits.ts'
import type { OperatingLook } from '../look.ts'
import { type MatrixPart, needOf, rowsNeeding } from '../matrix/matrixRows.ts'
import { needWords } from '../matrix/raciCsv.ts'
import type { OperatingModel } from '../operatingModel.ts'
import type { ShownMatrix } from './shownMatrix.ts'

const ALL = 'all'
const OTHERS = 'others'

export const partNode = (group: string) => `part:${group}`

/** The groups of responsibilities with their rows, as far as a find leaves them. */
export function partNodes(
  { parts, unit }: Pick<ShownMatrix, 'parts' | 'unit'>,
  model: Pick<OperatingModel, 'responsibilities' | 'roles'>,
  find: string,
  t: Translate,
): TreeNode[] {
  const needingWords = (count: number) =>
    count > 0 ? plural(t, { one: 'operating.needsOneAOne', other: 'operating.needsOneA' }, count) : ''
  const nodes = parts.flatMap(({ group, responsibilities, needing }): TreeNode[] => {
    const rows = responsibilities.filter(({ name }) => matchesQuery(find, [name]))
    if (rows.length === 0) return []
    return [
      {
        id: partNode(group),
        label: group || t('operating.noGroup'),
        count: rows.length,
        note: needingWords(needing),
        children: rows.map(({ id, name }) => ({
          id,
          label: name,
          note: needWords(needOf(model.roles, id), t),
        })),
      },
    ]
  })
  if (!unit) return nodes

  const rows = parts.flatMap(({ responsibilities }) => responsibilities)
  const others = parts
    .filter(({ responsibilities }) => responsibilities.length === 0)
    .map(({ group }) => group)
  const needingThere = rowsNeeding(model).filter((each) => others.includes(groupOf(each))).length
  return [
    { id: ALL, label: t('operating.allFor', { unit: unit.name }), count: rows.length },
    ...nodes,
    ...(others.length > 0
      ? [
          {
            id: OTHERS,
            label: t('operating.groupsNoPart'),
            count: others.length,
            note: needingWords(needingThere),
          },
        ]
      : []),
  ]
}

/** The node that stands for what is looked at. */
export function nodeShown({ look, unit, part }: Pick<ShownMatrix, 'look' | 'part' | 'unit'>) {
  if (look.row !== undefined) return look.row
  if (part !== undefined) return partNode(part)
  return unit && !look.whole ? ALL : undefined
}

/** What is looked at once a node is chosen. */
export function lookAtNode(
  id: string,
  parts: readonly MatrixPart[],
  unit: string | undefined,
): OperatingLook {
  if (id === OTHERS) return { whole: true }
  if (id === ALL) return { unit }
  const part = parts.find(
    ({ group, responsibilities }) =>
      partNode(group) === id || responsibilities.some((each) => each.id === id),
  )
  const isRow = part && partNode(part.group) !== id
  return { unit, part: part?.group, ...(isRow && { row: id }) }
}
