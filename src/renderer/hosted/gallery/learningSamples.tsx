/*
 * Draws avatars, a toast and the badge marks with fixed data. The progress object holds only
 * `now`, `dismiss` and `toast`, and its toast names two badges at once.
 */
import { FAMILIES } from '../learning/paths/badges.ts'
import { Avatar } from '../learning/progress/Avatar.tsx'
import { BadgeMark } from '../learning/progress/BadgeMark.tsx'
import { ProgressToast } from '../learning/progress/ProgressToast.tsx'

/**
 * Taken from the families, so a badge added there is drawn here too.
 */
const KEYS = [...FAMILIES.flatMap(({ badges }): readonly string[] => badges), 'path']

export function Learner() {
  const progress = { now: () => undefined, dismiss: () => {}, toast: () => ['firstElement', 'decided'] }
  return (
    <>
      <Avatar label="Mara Okonjo" ring={0.3} />
      <Avatar label="Jonas Brede" ring={1} size={64} />
      <Avatar label="" nobody />
      <ProgressToast progress={progress} />
    </>
  )
}

export function Badges() {
  return (
    <p style={{ display: 'flex', flexWrap: 'wrap', gap: 16 }}>
      {KEYS.map((key) => (
        <BadgeMark key={key} glyph={key} size={40} />
      ))}
    </p>
  )
}
