export const CERTAINTIES = ['confirmed', 'assumed'] as const

export type Certainty = (typeof CERTAINTIES)[number]
