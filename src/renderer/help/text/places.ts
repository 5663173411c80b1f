/** The ids of places in the help that no chapter or section names. */
export const GETTING_STARTED = 'getting-started'
export const REFERENCE = 'reference'

export const startStepId = (step: number): string => `${GETTING_STARTED}~${step}`
export const topicId = (chapter: string, topic: number): string => `${chapter}~${topic}`
export const othersOf = (chapter: string): string => `others.${chapter}`
