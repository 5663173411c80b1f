import type { MatrixCell } from '#renderer/kit/matrix/matrixRecords.ts'
import { COVER_WORD, NEED_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import { fitWord } from '#renderer/model/evaluations/fitWord.ts'
import type { ComparedCell, ComparedOption } from '#renderer/model/evaluations/readComparison.ts'
import type { BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'
import type { CoverageCell } from '#renderer/model/kinds/evaluation.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { LevelBall } from './LevelBall.tsx'

export const coverWords = ({ level, how }: CoverageCell, t: Translate): string =>
  [t(COVER_WORD[level]), how].filter(Boolean).join(': ')

/** How well an option covers one capability. */
export function coverCell(cell: ComparedCell, need: BlockLevel, t: Translate): MatrixCell {
  const { level, how, short, failsMust } = cell
  const lacks = short > 0 && `${t('blocks.shortBy', { count: short })} (${t(NEED_WORD[need])})`
  return {
    show: (
      <>
        <LevelBall level={level} />
        {how && <small data-words={t('blocks.note')} />}
        {short > 0 && <b data-words={`−${short}`} />}
      </>
    ),
    meaning: [coverWords(cell, t), failsMust ? t('blocks.shortOfMust') : lacks].filter(Boolean).join('; '),
    ...(failsMust ? { attention: true } : short > 0 && { short: true }),
  }
}

/** How well an option fits, and how that is reckoned. */
export function fitCell({ fit, chosen }: ComparedOption, t: Translate): MatrixCell {
  const { terms, failsMust } = fit
  const sum = (part: 'counted' | 'need') => terms.reduce((total, term) => total + term[part], 0)
  const fails = failsMust.length > 0
  const reckoned = t('blocks.fitSum', {
    covered: sum('counted'),
    needed: sum('need'),
    terms: terms.map(({ coverage, need }) => `min(${coverage}, ${need})`).join(' + ') || '0',
  })
  return {
    show: `${fitWord(fit, t)}${chosen ? ' ✓' : ''}`,
    meaning: [reckoned, fails && t('blocks.failsMustTip'), chosen && t('blocks.chosen')]
      .filter(Boolean)
      .join(' '),
    ...(fails && { attention: true }),
  }
}
