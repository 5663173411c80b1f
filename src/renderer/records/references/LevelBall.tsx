import type { BlockLevel } from '#renderer/model/kinds/buildingBlock.ts'

const WEDGE: { readonly [level in BlockLevel]?: string } = {
  1: 'M8 8V2a6 6 0 0 1 6 6z',
  2: 'M8 2a6 6 0 0 1 0 12z',
  3: 'M8 8V2a6 6 0 1 1-6 6z',
}

/** How much is needed or covered, from an empty ball to a full one. */
export function LevelBall({ level, words }: { level: BlockLevel; words: string }) {
  return (
    <svg className="rec-ball" viewBox="0 0 16 16" role="img" aria-label={words}>
      <title>{words}</title>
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
