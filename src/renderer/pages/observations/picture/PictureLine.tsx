import { memo, type MouseEvent } from 'react'

import { Line } from '#renderer/kit/lines/Line.tsx'

import {
  type PictureEdge,
  PICTURE_SIZE,
  type PictureNode,
  type PictureSize,
} from '../analysis/pictureLayout.ts'
import { splitKey } from '../analysis/recordKeys.ts'
import type { PictureTarget } from './AnalysisPicture.tsx'

interface PictureLineProps {
  readonly edge: PictureEdge
  readonly from: PictureNode
  readonly to: PictureNode
  readonly size: PictureSize
  readonly state: 'faded' | 'focus' | 'rest'
  readonly onMenu: (target: PictureTarget, event: MouseEvent) => void
}

/** The bend of the flattest line. */
const LEAST_BEND = 40

export const PictureLine = memo(function PictureLine({
  edge,
  from,
  to,
  size,
  state,
  onMenu,
}: PictureLineProps) {
  const target = targetOf(edge, from, to)
  return (
    <Line
      d={wayOf(from, to, size)}
      state={state}
      pattern={edge.crossing ? 'functional' : 'solid'}
      data-strength={edge.strength}
      onContextMenu={target && ((event) => onMenu(target, event))}
    />
  )
})

function wayOf(from: PictureNode, to: PictureNode, size: PictureSize): string {
  const { width, height } = PICTURE_SIZE[size]
  const [x1, y1, x2, y2] = [from.x + width, from.y + height / 2, to.x, to.y + height / 2]
  const bend = Math.max(LEAST_BEND, Math.abs(x2 - x1) / 2)
  return `M${x1} ${y1}C${x1 + bend} ${y1} ${x2 - bend} ${y2} ${x2} ${y2}`
}

/** What can be done with the link: nothing where it ends in another scope, or stands for several. */
function targetOf({ strength }: PictureEdge, from: PictureNode, to: PictureNode): PictureTarget | undefined {
  if (from.kind === 'more' || splitKey(to.key).scope !== undefined) return undefined
  if (to.kind === 'solution' && from.kind === 'cause') {
    return { kind: 'addresses', solutionId: to.solution.id, causeId: from.cause.id, strength }
  }
  return to.kind === 'cause'
    ? { kind: 'explains', causeId: to.cause.id, ...splitKey(from.key), strength }
    : undefined
}
