export const LIFECYCLE_ORDER = ['planned', 'live', 'retiring', 'retired'] as const
export const DATED_PHASES = ['live', 'retiring', 'retired'] as const

export type LifecyclePhase = (typeof LIFECYCLE_ORDER)[number]

/** The first day of each phase that is known. */
export type LifecycleDates = { readonly [phase in (typeof DATED_PHASES)[number]]?: string }
