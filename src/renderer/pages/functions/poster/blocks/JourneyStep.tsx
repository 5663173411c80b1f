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
        {outside && EDGE}
        <span>{name}</span>
      </button>
      <IconPress elementId={id} name={name} />
    </div>
  )
}

/**
 * The dashed edge of a step: its shape is cut out, and would cut a border away. The points keep their depth whatever
 * its width, so each end is a drawing of its own.
 */
const EDGE = (
  <svg className="poster-step__edge" aria-hidden>
    <path d="M0 .5H4000" />
    <svg y="100%">
      <path d="M0-.5H4000" />
    </svg>
    <line x2="7" y2="50%" />
    <line x1="7" y1="50%" y2="100%" />
    <svg x="100%">
      <line x1="-7" y2="50%" />
      <line y1="50%" x2="-7" y2="100%" />
    </svg>
  </svg>
)
