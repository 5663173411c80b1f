/*
 * Draws a box for the current scope, with its name if there is one, above two nameless boxes
 * joined to it by lines.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { stepKey } from '../paths/pathWords.ts'
import { WAYFINDING } from '../paths/wayfinding.ts'

/**
 * Left edges of the lower boxes. With a width of 80 their middles are 60 and 240, where the lines
 * end.
 */
const BELOW = [20, 200] as const

/** How scopes lie in each other, from the one on the screen. */
export function TreeSketch({ name }: { name: string | undefined }) {
  const { t } = useStrings()
  return (
    <svg
      className="guide-tree"
      viewBox="0 0 300 64"
      role="img"
      aria-label={t(stepKey(WAYFINDING.id, 0, 'title'))}
    >
      <path d="M150 24L60 40M150 24l90 16" />
      <rect x="60" y="2" width="180" height="22" rx="3" data-here="" />
      {name && (
        <text x="150" y="17">
          {name}
        </text>
      )}
      {BELOW.map((x) => (
        <rect key={x} x={x} y="40" width="80" height="22" rx="3" />
      ))}
    </svg>
  )
}
