import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { MatrixCell } from '#renderer/kit/matrix/matrixRecords.ts'
import type { MapColumn, MapReading, MapRow } from '#renderer/model/sheets/readMap.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What an application does for a function: a mark, or for how many functions below it. */
export function coverageCell(row: MapRow, column: MapColumn, t: Translate): MatrixCell | undefined {
  const { element, leaf, supportedBy, counts } = row
  if (!supportedBy.includes(column.id)) return undefined
  const names = { application: column.name, function: element.name }
  if (leaf) return { show: <Mark kind="cov-apps" />, meaning: t('map.supportsTip', names) }
  const count = counts?.get(column.id) ?? 1
  return { show: String(count), meaning: t('map.rolledUpTip', { ...names, count }) }
}

/** Whether a function is covered, in few words. */
export function rowVerdict({ leaf, coverage, gaps, leafCount, supportedBy }: MapRow, t: Translate) {
  if (!leaf) {
    return { words: t('map.ofLeaves', { answered: leafCount - gaps, total: leafCount }), isGap: gaps > 0 }
  }
  if (coverage === 'uncovered') return { words: t('map.nothing'), isGap: true }
  if (coverage === 'manual') return { words: t('map.byPeople'), isGap: false }
  const { length } = supportedBy
  return {
    words: length === 1 ? t('map.systemsOne') : t('map.systemsOther', { count: length }),
    isGap: false,
  }
}

export function doneBy({ assignedNames: [first, ...others] }: MapRow, t: Translate): string {
  if (first === undefined) return ''
  return others.length === 0 ? first : t('map.doneByMore', { name: first, count: others.length })
}

export function summarySaid({ counts }: MapReading, t: Translate) {
  const answered = counts.covered + counts.manual
  return {
    answer: t('map.sentence', { answered, total: answered + counts.uncovered }),
    how: t('map.sentenceHow', counts),
  }
}
