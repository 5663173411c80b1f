import './avatar.css'
import { initialsOf } from '#renderer/kit/marks/initialsOf.ts'

interface AvatarProps {
  label: string
  /** From 0 to 1, as a ring around it. */
  ring?: number
  /** In pixels of the normal text size. */
  size?: number
  /** Nobody is signed in. */
  nobody?: boolean
}

const RING = 13.75
const ROUND = 2 * Math.PI * RING

/** A person's initials, with how far they are on their way to the next level. */
export function Avatar({ label, ring = 0, size = 28, nobody = false }: AvatarProps) {
  const side = `${size / 16}rem`
  return (
    <svg className="hosted-avatar" viewBox="0 0 30 30" width={side} height={side} aria-hidden>
      {nobody ? (
        <circle cx="15" cy="15" r="11" data-nobody="" />
      ) : (
        <>
          {ring > 0 && (
            <circle
              cx="15"
              cy="15"
              r={RING}
              data-ring=""
              strokeDasharray={`${Math.min(1, ring) * ROUND} ${ROUND}`}
              transform="rotate(-90 15 15)"
            />
          )}
          <circle cx="15" cy="15" r="11.5" data-disc="" />
          <text x="15" y="15">
            {initialsOf(label)}
          </text>
        </>
      )}
    </svg>
  )
}
