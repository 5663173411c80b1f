import './blockGrids.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LEVEL_WORD, type LevelWords } from '#renderer/model/buildingBlocks/blockWords.ts'
import { BLOCK_LEVELS, type BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'

const WEDGE: { readonly [Level in BlockLevel]?: string } = {
  1: 'M8 8V2a6 6 0 0 1 6 6z',
  2: 'M8 2a6 6 0 0 1 0 12z',
  3: 'M8 8V2a6 6 0 1 1-6 6z',
}

interface LevelBallProps {
  readonly level: BlockLevel
  readonly quiet?: boolean
}

/** How much is needed or covered, from an empty ball to a full one. Words beside it say the same. */
export function LevelBall({ level, quiet = false }: LevelBallProps) {
  return (
    <svg className="rec-ball" data-quiet={quiet || undefined} viewBox="0 0 16 16" aria-hidden>
      <circle
        cx="8"
        cy="8"
        r="6"
        fill={level === 4 ? 'currentColor' : 'none'}
        stroke="currentColor"
        strokeWidth="1.2"
      />
      {WEDGE[level] && <path d={WEDGE[level]} fill="currentColor" />}
    </svg>
  )
}

interface BallLegendProps {
  readonly words?: LevelWords
  readonly label?: string
}

export function BallLegend({ words = LEVEL_WORD, label }: BallLegendProps) {
  const { t } = useStrings()
  return (
    <ul className="rec-ball-legend" aria-label={label ?? t('blocks.legend')}>
      {BLOCK_LEVELS.map((level) => (
        <li key={level}>
          <LevelBall level={level} />
          {t(words[level])}
        </li>
      ))}
    </ul>
  )
}
