/*
 * Draws one node of the solutions map as a button, placed by its box. `wordsOf` turns the five
 * kinds of node into the same three words, so the markup hardly has to ask what it is drawing; the
 * kind, phase and outcome go out as data attributes for the styles. The card keeps no state: being
 * lit, chosen or flagged comes in from the map, and presses and menu calls go back to it.
 */
import '#renderer/kit/marks/card.css'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import {
  causeLabel,
  formatExperimentNumber,
  formatObservationNumber,
  formatSolutionNumber,
} from '#renderer/model/analysis/labels.ts'
import { OUTCOME_LABEL, PHASE_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { weightMark } from '../picture/pictureMarks.ts'
import type { MapFlag } from './solutionFlags.ts'
import type { SolutionNode } from './solutionGraph.ts'

interface SolutionCardProps {
  readonly node: SolutionNode
  readonly box: Rect
  /**
   * Says how the card stands to the chosen record, apart from `selected`. At `rest` it is marked
   * neither as a neighbour nor as dimmed.
   */
  readonly state: 'faded' | 'focus' | 'rest'
  readonly selected: boolean
  readonly flag: MapFlag | undefined
  readonly onPress: () => void
  readonly onMenu: (at: Point) => void
}

/** One record of the solutions map. */
export function SolutionCard({ node, box, state, selected, flag, onPress, onMenu }: SolutionCardProps) {
  const { t, language } = useStrings()
  // The default is met only for an observation, which shows how often it was seen instead, so it
  // never reaches `t`.
  const { code, title, standing = '' } = wordsOf(node)
  // A trail has no phase, so only the card of the dropped solution itself is struck through, not
  // the trail it left.
  const isDropped = node.kind === 'solution' && node.phase === 'dropped'
  const seen = node.kind === 'observation' ? node.observation : undefined
  const stands = seen ? t('observation.pictureSeen', { count: seen.seen }) : inSentence(t(standing), language)
  const head = `${code} · ${stands}`
  // Marks that do not hold are turned into `undefined`, because React writes a `false` data
  // attribute out as text, and a style that asks only whether the attribute is there would still
  // match.
  return (
    <button
      type="button"
      className="kit-card obs-way"
      aria-label={[head, title, flag?.text].filter(Boolean).join(' ')}
      aria-current={selected || undefined}
      title={node.kind === 'trail' ? `${code} ${title} — ${stands}` : `${code} ${title}`}
      style={{ left: box.x, top: box.y, width: box.width, height: box.height }}
      data-key={node.key}
      data-kind={node.kind}
      data-phase={node.kind === 'solution' ? node.phase : undefined}
      data-outcome={node.kind === 'experiment' ? node.experiment.outcome : undefined}
      data-root={(node.kind === 'cause' && isRootCause(node.cause)) || undefined}
      data-planned={(node.kind === 'cause' && node.cause.state === 'assumed') || undefined}
      data-selected={selected || undefined}
      data-neighbour={state === 'focus' || undefined}
      data-dimmed={state === 'faded' || undefined}
      onClick={onPress}
      onContextMenu={(event) => {
        // Without this the browser would open its own menu as well. The point passed on is
        // measured from the viewport, not from the map.
        event.preventDefault()
        onMenu({ x: event.clientX, y: event.clientY })
      }}
    >
      {/* Where the name is only heard, words need a space between them. */}
      <small>
        {seen && <Mark kind={weightMark(seen)} />} {head}
      </small>{' '}
      <span>{isDropped ? <s>{title}</s> : title}</span>
      {flag && (
        <i className="obs-flag" data-strong={flag.strong} title={flag.text} aria-hidden>
          !
        </i>
      )}
    </button>
  )
}

interface CardWords {
  readonly code: string
  readonly title: string
  /** The text key of how far it is. */
  readonly standing?: string
}

/**
 * There is no default case, so the type checker points here when a kind of node is added without
 * words for it.
 */
function wordsOf(node: SolutionNode): CardWords {
  switch (node.kind) {
    case 'observation': {
      const { number, title } = node.observation
      return { code: formatObservationNumber(number), title }
    }
    case 'cause': {
      const { cause } = node
      const standing = isRootCause(cause) ? 'observation.rootCause' : 'observation.kindCause'
      return { code: causeLabel(cause), title: cause.title, standing }
    }
    case 'experiment': {
      const { number, title, outcome } = node.experiment
      return { code: formatExperimentNumber(number), title, standing: OUTCOME_LABEL[outcome] }
    }
    case 'solution':
    case 'trail': {
      const { number, title } = node.solution
      // A trail and its solution share code and title, and only this word tells the two cards
      // apart. The trail has to be asked for first, since it carries no phase to look up.
      const standing = node.kind === 'trail' ? 'solution.trail' : PHASE_LABEL[node.phase]
      return { code: formatSolutionNumber(number), title, standing }
    }
  }
}
