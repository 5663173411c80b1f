import type { Translate } from '#shared/words/interpolate.ts'

import { COVER_WORD, NEED_WORD } from '../buildingBlocks/blockWords.ts'
import { fitWord } from './fitWord.ts'
import type { ComparedCell, Comparison } from './readComparison.ts'

/** A comparison as rows of text, two columns for each option. */
export function comparisonTable({ options, capabilities }: Comparison, t: Translate): string[][] {
  const row = (name: string, tell: (option: (typeof options)[number]) => string) => [
    name,
    '',
    '',
    ...options.flatMap((option) => [tell(option), '']),
  ]
  return [
    [
      t('blocks.capability'),
      t('blocks.must'),
      t('blocks.needLevel'),
      ...options.flatMap(({ sbb }) => [sbb.name, `${sbb.name}: ${t('blocks.note')}`]),
    ],
    row(t('blocks.rankCol'), ({ rank }) => String(rank)),
    row(t('blocks.fitHere'), ({ fit }) => fitWord(fit, t)),
    row(t('blocks.chosen'), ({ chosen }) => (chosen ? t('blocks.chosen') : '')),
    ...capabilities.map(({ capability, need, cells }) => [
      capability.text,
      capability.must ? t('blocks.must') : '',
      `${need}/4 ${t(NEED_WORD[need])}`,
      ...options.flatMap(({ sbb }) => coverTold(cells.get(sbb.id), t)),
    ]),
  ]
}

function coverTold(cell: ComparedCell | undefined, t: Translate): string[] {
  if (!cell) return ['', '']
  const { level, short, how = '' } = cell
  const said = [
    `${level}/4 ${t(COVER_WORD[level])}`,
    ...(short > 0 ? [t('blocks.shortBy', { count: short })] : []),
  ]
  return [said.join(', '), how]
}

/** The name under which a comparison is saved. */
export function comparisonFileName(block: string, scope: string): string {
  const parts = [block, scope].map(slug).filter((part) => part !== '')
  return `${parts.join('-') || 'comparison'}.csv`
}

function slug(text: string): string {
  return text
    .normalize('NFC')
    .replaceAll(/[^\p{L}\p{N}]+/gu, '-')
    .replaceAll(/^-|-$/g, '')
    .toLowerCase()
}
