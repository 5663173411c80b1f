import { GLYPHS } from '../learning/paths/badgeGlyphs.ts'
import { FAMILIES } from '../learning/paths/badges.ts'
import { Avatar } from '../learning/progress/Avatar.tsx'
import { ProgressToast } from '../learning/progress/ProgressToast.tsx'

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
        <svg key={key} viewBox="0 0 20 20" width="40" height="40" aria-label={key}>
          {GLYPHS.get(key)?.map(([Shape, at], index) => (
            <Shape key={index} {...(at as object)} />
          ))}
        </svg>
      ))}
    </p>
  )
}
