/*
 * Draws a disc with initials for each name up to a small limit, and has the whole group read as
 * one image under its label.
 */
import './faces.css'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { initialsOf } from '#renderer/kit/marks/initialsOf.ts'

/** How many discs there may be; the last then counts the rest. */
const MOST = 3

interface FacesProps {
  readonly names: readonly string[]
  /** Tells who they are. */
  readonly label: string
  readonly testId?: string
  readonly dataGuide?: string
}

export function Faces({ names, label, testId, dataGuide }: FacesProps) {
  // The count takes a disc itself: three names give three discs, four give two and +2, so there is
  // never a lone +1.
  const shown = names.length > MOST ? names.slice(0, MOST - 1) : names
  return (
    <Tooltip title={label}>
      <span role="img" aria-label={label} className="kit-faces" data-testid={testId} data-guide={dataGuide}>
        {shown.map((name, index) => (
          <span key={`${index} ${name}`}>{initialsOf(name)}</span>
        ))}
        {shown.length < names.length && <span>+{names.length - shown.length}</span>}
      </span>
    </Tooltip>
  )
}
