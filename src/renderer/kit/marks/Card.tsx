import './card.css'
import type { CSSProperties, ComponentProps, ReactNode } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { CanvasName } from './CanvasName.tsx'

export interface CardProps extends Omit<ComponentProps<'div'>, 'about' | 'children'> {
  name: string
  /** In place of the name as it is drawn. */
  nameAs?: ReactNode
  over?: ReactNode
  /** The figure or logo before the text. */
  lead?: ReactNode
  sub?: ReactNode
  /** Read from near only. */
  about?: ReactNode
  body?: ReactNode
  marks?: ReactNode
  /** The colour of what the canvas is coloured by. */
  rail?: string | undefined
  selected?: boolean | undefined
  /** It stands next to what is selected. */
  neighbour?: boolean | undefined
  dimmed?: boolean | undefined
  planned?: boolean | undefined
  agentChanged?: boolean | undefined
  /** A handle on the right edge. */
  nub?: ReactNode
  [data: `data-${string}`]: unknown
}

/** The box in which a canvas draws a record. */
export function Card({
  name,
  nameAs = <CanvasName text={name} />,
  over,
  lead,
  sub,
  about,
  body,
  marks,
  rail,
  selected,
  neighbour,
  dimmed,
  planned,
  agentChanged,
  nub,
  className,
  style,
  ...given
}: CardProps) {
  const { t } = useStrings()
  return (
    <div
      {...given}
      className={className ? `kit-card ${className}` : 'kit-card'}
      style={rail ? ({ ...style, '--kit-card-rail': rail } as CSSProperties) : style}
      data-rail={rail ? true : undefined}
      data-selected={selected || undefined}
      data-neighbour={neighbour || undefined}
      data-dimmed={dimmed || undefined}
      data-planned={planned || undefined}
    >
      <div className="kit-card__head">
        {lead && <span className="kit-card__lead">{lead}</span>}
        <div className="kit-card__text">
          {over && <div className="kit-card__over">{over}</div>}
          <div className="kit-card__name">{nameAs}</div>
          {sub && <div className="kit-card__sub">{sub}</div>}
          {about && <div className="kit-card__about">{about}</div>}
        </div>
      </div>
      {body && <div className="kit-card__body">{body}</div>}
      {marks && <div className="kit-card__marks">{marks}</div>}
      {agentChanged && <span className="kit-card__agent" role="img" aria-label={t('kit.card.agent')} />}
      {nub && <span className="kit-card__nub">{nub}</span>}
    </div>
  )
}
