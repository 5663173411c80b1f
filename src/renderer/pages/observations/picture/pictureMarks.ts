import type { MarkKind } from '#renderer/kit/marks/drawnMarks.tsx'
import { causeLabel, formatObservationNumber, formatSolutionNumber } from '#renderer/model/analysis/labels.ts'
import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PictureRecord } from '../analysis/pictureSections.ts'

/** How much something seen weighs, or that it is good. */
export function weightMark(observation: Pick<Observation, 'bright' | 'impact' | 'tone'>): MarkKind {
  if (toneOf(observation) === 'bright') return 'agree'
  return ({ critical: 'fix', major: 'review', minor: 'note' } as const)[observation.impact]
}

/** The code and the words of a card. Those that stand for others have no code. */
export function cardWords(
  record: PictureRecord,
  t: Translate,
): { readonly code: string; readonly title: string } {
  switch (record.kind) {
    case 'observation':
      return { code: formatObservationNumber(record.observation.number), title: record.observation.title }
    case 'cause':
      return { code: causeLabel(record.cause), title: record.cause.title }
    case 'solution':
      return { code: formatSolutionNumber(record.solution.number), title: record.solution.title }
    case 'more': {
      const { kind, count } = record.more
      const title =
        kind === 'fold' ? t('observation.mapMore', { count }) : t('observation.mapPile', { count })
      return { code: '', title }
    }
  }
}
