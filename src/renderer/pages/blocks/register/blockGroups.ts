import type { ListGroup } from '#renderer/kit/list/listRows.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { BlockRow, BlocksAccess } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

type Reads = Pick<BlocksAccess, 'evaluationsOf' | 'nameOfScope'>

/** The blocks found, under the scopes that keep them. */
export function blockGroups(
  rows: readonly BlockRow[],
  find: string,
  access: Reads,
  t: Translate,
): readonly ListGroup[] {
  const found = rows.filter(({ block }) =>
    matchesQuery(find, [block.name, ...(block.sbbs ?? []).map(({ name }) => name)]),
  )
  return Array.from(
    grouped(found, ({ scope }) => [scope]),
    ([scope, kept]) => ({
      id: scope || '-',
      label: t('blocks.keptInScope', { scope: access.nameOfScope(scope) }),
      rows: kept.map((row) => ({
        id: row.block.id,
        text: row.block.name,
        note: noteOf(row, access, t),
      })),
    }),
  )
}

/** How far a block has come, where that is worth a word. */
function noteOf(
  { block }: BlockRow,
  { evaluationsOf }: Pick<Reads, 'evaluationsOf'>,
  t: Translate,
): string | undefined {
  const evaluations = evaluationsOf(block.id)
  const chosen = evaluations.filter(({ evaluation }) => evaluation.chosen !== undefined).length
  if (chosen > 0) return plural(t, { one: 'blocks.noteChosenOne', other: 'blocks.noteChosen' }, chosen)
  if (evaluations.length > 0) {
    return plural(t, { one: 'blocks.noteEvaluateOne', other: 'blocks.noteEvaluate' }, evaluations.length)
  }
  const isEmpty = [block.capabilities, block.contexts, block.sbbs].every((list) => !list?.length)
  return isEmpty ? t('blocks.noteNothing') : undefined
}
