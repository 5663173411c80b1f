import { clamp, type Size } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { toneOf } from '#renderer/model/analysis/observationStates.ts'
import { solutionPhase, type SolutionPlan } from '#renderer/model/analysis/solutionResults.ts'
import { STATE_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { IMPACT_LABEL, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { PICTURE_SIZE, type PictureNode, type PictureSize } from '../analysis/pictureLayout.ts'
import { useReader } from '../readers/readerContext.ts'
import { cardWords } from './pictureMarks.ts'

interface HoverCardProps {
  readonly node: PictureNode | undefined
  /** Links of the record that lead out of the picture. */
  readonly marker: string | undefined
  readonly size: PictureSize
  readonly zoom: number
  /** The whole picture, which the card does not leave. */
  readonly content: Size
}

const WIDTH = 300
const GAP = 6
/** What the card needs under a record at the most; the lowest ones have theirs above. */
const ROOM = 120

/** The whole name of the card that is pointed at, in letters of a normal size. */
export function HoverCard({ node, marker, size, zoom, content }: HoverCardProps) {
  const { t } = useStrings()
  const { here, plans, nameOfScope } = useReader()
  if (!node || node.kind === 'more') return null

  const card = PICTURE_SIZE[size]
  const { code, title } = cardWords(node, t)
  const middle = (node.x + card.width / 2) * zoom
  const left = clamp(middle - WIDTH / 2, 0, Math.max(0, content.width * zoom - WIDTH))
  const below = (node.y + card.height) * zoom + GAP
  const bottom = content.height * zoom
  const isLow = below + ROOM > bottom && node.y * zoom > ROOM
  const beside = isLow ? { bottom: bottom - node.y * zoom + GAP } : { top: below }
  return (
    <div className="obs-hover" aria-hidden style={{ left, width: WIDTH, ...beside }}>
      <span className="obs-card__code">{code}</span>
      <strong>{title}</strong>
      <small>
        {[...standingOf(node, node.scope === here ? plans : [], t), nameOfScope(node.scope)].join(' · ')}
      </small>
      {marker && <small>{marker}</small>}
    </div>
  )
}

function standingOf(node: PictureNode, plans: readonly SolutionPlan[], t: Translate): string[] {
  switch (node.kind) {
    case 'observation': {
      const { impact, seen } = node.observation
      const tone = t(TONE_WORD[toneOf(node.observation)])
      return [tone, t(IMPACT_LABEL[impact]), t('observation.seenTimes', { count: seen })]
    }
    case 'cause':
      return [
        t(STATE_LABEL[node.cause.state]),
        ...(isRootCause(node.cause) ? [t('observation.rootCause')] : []),
      ]
    case 'solution':
      return [t(PHASE_LABEL[solutionPhase(node.solution, plans)])]
    case 'more':
      return []
  }
}
