/*
 * Paints measured routes as pressable arrows in one SVG. The points come ready with each route;
 * what is added here is the look by status, the order of painting, a label from the names of both
 * ends, and the press that chooses the pair of columns the line joins.
 */
import { roundedPolylinePath } from '#renderer/geometry/drawnPolyline.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { arrowAt, Line, type LineProps } from '#renderer/kit/lines/Line.tsx'
import type { ConwayLine } from '#renderer/model/organisation/conwayLines.ts'

import { useConway } from '../conwayParts.ts'
import { pressing } from './pressing.ts'
import type { Route } from './useRoutes.ts'

/**
 * Typed over each status, so a new one does not compile until it has a look here.
 */
const LOOK: { readonly [status in ConwayLine['status']]: Pick<LineProps, 'ink' | 'pattern'> } = {
  undeclared: { ink: 'signal', pattern: 'planned' },
  declared: { ink: 'quiet', pattern: 'solid' },
  unowned: { ink: 'quiet', pattern: 'implied' },
  inside: { ink: 'quiet', pattern: 'solid' },
}

const BEND = 6

interface LinePathsProps {
  readonly routes: readonly Route[]
  /** The lines of the pair that is chosen. */
  readonly picked?: ReadonlySet<ConwayLine>
}

/** The interfaces over the columns. Those that nobody speaks for lie on top. */
export function LinePaths({ routes, picked }: LinePathsProps) {
  const { t } = useStrings()
  const { choosePair, here } = useConway()
  const isOpen = ({ line }: Route) => line.status === 'undeclared'
  // SVG paints later elements over earlier ones, so the undeclared lines come last.
  const inOrder = [...routes.filter((route) => !isOpen(route)), ...routes.filter(isOpen)]
  return (
    <svg className="conway__paths" aria-hidden={routes.length === 0}>
      {inOrder.map(({ line, points }) => {
        // The paths from lanePath and straightPath have four or six points, so the last two, which
        // the arrow is made from, are there.
        const { flow, from, to, status } = line
        const ends = { source: here.name(flow.sourceId), target: here.name(flow.targetId) }
        const label = t('conway.lineLabel', ends)
        return (
          <Line
            key={flow.id}
            className="conway__line"
            data-status={status}
            {...LOOK[status]}
            d={roundedPolylinePath(points, BEND)}
            arrow={arrowAt(points.at(-2)!, points.at(-1)!)}
            state={picked?.has(line) ? 'picked' : 'rest'}
            title={label}
            aria-label={label}
            {...pressing(() => choosePair(from, to))}
          />
        )
      })}
    </svg>
  )
}
