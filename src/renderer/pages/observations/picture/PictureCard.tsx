import '#renderer/kit/marks/card.css'
import { memo, type PointerEvent } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'

import { PICTURE_SIZE, type PictureNode, type PictureSize } from '../analysis/pictureLayout.ts'
import { cardWords, weightMark } from './pictureMarks.ts'

export interface CardActs {
  press(node: PictureNode): void
  menu(key: string, at: Point): void
  ask(key: string): void
  /** The pointer or the focus is on the card, or has left it. */
  reach(key: string): void
  leave(key: string): void
  /** Begins to draw a link from the card. */
  drag(node: PictureNode, size: PictureSize, event: PointerEvent<Element>): void
}

interface PictureCardProps {
  readonly node: PictureNode
  readonly size: PictureSize
  readonly state: 'faded' | 'focus' | 'rest'
  readonly selected: boolean
  /** Links of the record that lead out of the picture. */
  readonly marker: string | undefined
  readonly matched: boolean
  readonly openEnd: 'bright' | 'plain' | undefined
  /** Shows its handle, where a reason can be asked or linked. */
  readonly asks: boolean
  readonly acts: CardActs
}

/** One record, or the ones folded away. */
export const PictureCard = memo(function PictureCard({
  node,
  size,
  state,
  selected,
  marker,
  matched,
  openEnd,
  asks,
  acts,
}: PictureCardProps) {
  const { t } = useStrings()
  const { code, title } = cardWords(node, t)
  const seen = node.kind === 'observation' && t('observation.pictureSeen', { count: node.observation.seen })
  const open = openEnd && t('observation.pictureWhy')
  const { width, height } = PICTURE_SIZE[size]
  const isCause = node.kind === 'cause'
  const mayAsk =
    asks && size !== 'small' && (node.kind === 'observation' || (isCause && !isRootCause(node.cause)))

  return (
    <div
      className="obs-node"
      data-key={node.key}
      style={{ left: node.x, top: node.y, width, height }}
      onPointerEnter={() => acts.reach(node.key)}
      onPointerLeave={() => acts.leave(node.key)}
      onFocus={() => acts.reach(node.key)}
      onBlur={(blur) => focusLeaves(blur) && acts.leave(node.key)}
    >
      <button
        type="button"
        className="kit-card obs-card"
        aria-label={[code, title, marker, seen, open].filter(Boolean).join(' ')}
        aria-current={selected || undefined}
        data-kind={node.kind}
        data-size={size}
        data-fold={(node.kind === 'more' && node.more.kind === 'fold') || undefined}
        data-root={(isCause && isRootCause(node.cause)) || undefined}
        data-planned={(isCause && node.cause.state === 'assumed') || undefined}
        data-selected={selected || undefined}
        data-neighbour={state === 'focus' || undefined}
        data-dimmed={state === 'faded' || undefined}
        data-matched={matched || undefined}
        onClick={() => acts.press(node)}
        onContextMenu={(event) => {
          event.preventDefault()
          if (node.kind !== 'more') acts.menu(node.key, { x: event.clientX, y: event.clientY })
        }}
      >
        {size === 'large' && code && <small className="obs-card__code">{code}</small>}
        {node.kind === 'observation' && <Mark kind={weightMark(node.observation)} />}
        <span className="obs-card__name">{title}</span>
        {marker && <small className="obs-card__marker">{marker}</small>}
        {seen && <small>{seen}</small>}
        {/* Where the name is only heard, words need a space between them. */}
        {open && ' '}
        {open && (
          <small className="obs-card__open" data-bright={openEnd === 'bright' || undefined}>
            {open}
          </small>
        )}
      </button>
      {mayAsk && (
        <button
          type="button"
          className="obs-card__handle"
          aria-label={t('observation.mapHandle')}
          onClick={() => acts.ask(node.key)}
          onPointerDown={(event) => acts.drag(node, size, event)}
        >
          <AddIcon size={10} />
        </button>
      )}
    </div>
  )
})
