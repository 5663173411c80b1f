import type { MatrixCell } from '#renderer/kit/matrix/matrixRecords.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { modeLetters, modeWords } from '../interactionWords.ts'
import type { UnitPair } from '../pairStanding.ts'
import { STANDING_WORD, StandingMark } from '../standings.tsx'

/** What the grid says of a pair: how it stands, how many interfaces that is about, and how the two work together. */
export function pairCell({ standing, lines, open, interactions }: UnitPair, t: Translate): MatrixCell {
  const count = standing === 'attention' ? open.length : lines.length
  const letters = modeLetters(interactions, t)
  return {
    meaning: [
      t(STANDING_WORD[standing]),
      count > 0 && plural(t, { one: 'conway.interfaces.one', other: 'conway.interfaces.other' }, count),
      letters && `${modeWords(interactions, t)} (${letters})`,
    ]
      .filter(Boolean)
      .join(', '),
    tone: standing,
    show: (
      <span className="conway__cell">
        <StandingMark standing={standing} />
        {count > 0 && count}
        {letters && <sup>{letters}</sup>}
      </span>
    ),
  }
}
