/** The badges that a server gives, beside one for each path. By which rules is for the server to say. */
export const FAMILIES = [
  {
    family: 'firsts',
    badges: [
      'firstElement',
      'firstRelation',
      'firstDiagram',
      'firstDecision',
      'firstObservation',
      'firstCause',
      'firstSolution',
      'firstExperiment',
      'firstTransition',
      'newGround',
    ],
  },
  { family: 'method', badges: ['decided', 'secondLook', 'concluded', 'loopClosed', 'retiredCleanly'] },
  {
    family: 'care',
    badges: [
      'firstFix',
      'mender',
      'recordKeeper',
      'illustrator',
      'reconciler',
      'clearScope',
      'steady',
      'challenger',
    ],
  },
] as const

export type FamilyBadge = (typeof FAMILIES)[number]['badges'][number]

const KNOWN: ReadonlySet<string> = new Set(FAMILIES.flatMap(({ badges }) => badges))

export const isKnown = (badge: string): badge is FamilyBadge => KNOWN.has(badge)

export const nameKey = (badge: FamilyBadge): string => `hosted.progress.badge.${badge}`
export const howKey = (badge: FamilyBadge): string => `hosted.progress.how.${badge}`
export const familyKey = (family: string): string => `hosted.progress.family.${family}`

const OF_PATH = 'path.'

export const pathBadge = (path: string): string => OF_PATH + path

export const pathOfBadge = (badge: string): string | undefined =>
  badge.startsWith(OF_PATH) ? badge.slice(OF_PATH.length) : undefined
