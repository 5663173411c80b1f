import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { isBright } from '#renderer/model/analysis/observationStates.ts'
import { TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { plural } from '#shared/words/translate.ts'

import { RowText, TitledSection } from '../bars/TitledSection.tsx'
import type { Moving } from './usePageMove.ts'

/** The observation that moves, with what goes along. */
export function WhatMoves({ moving: { observation, comments } }: { readonly moving: Moving }) {
  const { t } = useStrings()
  if (!observation) return null
  const { number, title, seen } = observation
  return (
    <TitledSection title={t('observation.moveWhat')} guide="move.what">
      <RowText label={formatObservationNumber(number)} title={title} />
      <p>
        {[
          ...(isBright(observation) ? [t(TONE_WORD.bright)] : []),
          t('observation.seenTimes', { count: seen }),
          ...(comments > 0
            ? [
                plural(
                  t,
                  { one: 'observation.moveCommentsOne', other: 'observation.moveCommentsOther' },
                  comments,
                ),
              ]
            : []),
        ].join(' · ')}
      </p>
    </TitledSection>
  )
}
