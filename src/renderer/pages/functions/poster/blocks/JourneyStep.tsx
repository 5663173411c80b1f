import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { JourneyStep as Step } from '#renderer/model/sheets/journeyLanes.ts'

import { PosterIcon } from '../items/PosterIcon.tsx'
import { IconPress } from './IconPress.tsx'

/** A step points to the next one. */
export function JourneyStep({ element, outside, isFirst }: Step & { readonly isFirst: boolean }) {
  const { t } = useStrings()
  const { id, name, icon } = element
  return (
    <div className="poster-step">
      {icon && (
        <span className="poster-step__icon">
          <PosterIcon icon={icon} size={28} />
        </span>
      )}
      <button
        type="button"
        tabIndex={isFirst ? 0 : -1}
        data-element-id={id}
        data-outside={outside || undefined}
        title={name}
        aria-label={outside ? t('sheet.outsideStep', { name }) : name}
      >
        {EDGE}
        <span className="poster-step__name">{name}</span>
      </button>
      <IconPress elementId={id} name={name} />
    </div>
  )
}

/**
 * The edge of a step: its shape is cut out, and would cut a border away. Each side is a drawing of its own, so that the
 * points keep their depth whatever the width.
 */
const EDGE = (
  <span className="poster-step__edge" aria-hidden>
    <svg data-side="top">
      <line x2="100%" y1=".5" y2=".5" />
    </svg>
    <svg data-side="bottom">
      <line x2="100%" y1=".5" y2=".5" />
    </svg>
    {['left', 'right'].map((side) => (
      <svg key={side} data-side={side}>
        <line x2="7" y2="50%" />
        <line x1="7" y1="50%" y2="100%" />
      </svg>
    ))}
  </span>
)
