import type { Language } from '#shared/words/languages.ts'

import { CHAPTERS } from './chapters.ts'
import type { HelpText } from './helpText.ts'

export interface ChapterOutline {
  readonly id: string
  readonly sections: readonly SectionOutline[]
  /** What most people come to the chapter for. */
  readonly first?: readonly string[]
}

export interface SectionOutline {
  readonly id: string
  /** Its control already says what it does, so it stays folded under the others. */
  readonly minor?: boolean
  readonly on?: 'desktop' | 'web' | 'hosted'
  /** It changes work, so whoever may only read is not offered it. */
  readonly writes?: boolean
  readonly seeAlso?: readonly string[]
}

export interface Contribution {
  readonly chapters: readonly ChapterOutline[]
  readonly text: (language: Language) => Promise<HelpText>
}

const contributions: Contribution[] = []

export const helpContributions = (): readonly Contribution[] => contributions

export function helpOutline(): readonly ChapterOutline[] {
  return [...CHAPTERS, ...contributions.flatMap(({ chapters }) => chapters)]
}

/** Adds chapters after those that are there. All places of the help share one space of ids. */
export function registerHelpChapters(contribution: Contribution): void {
  const taken = new Set(idsIn(helpOutline()))
  for (const id of idsIn(contribution.chapters)) {
    if (taken.has(id)) throw new Error(`the help already has a place called '${id}'`)
    taken.add(id)
  }
  contributions.push(contribution)
}

export function idsIn(chapters: readonly ChapterOutline[]): string[] {
  return chapters.flatMap(({ id, sections }) => [id, ...sections.map((section) => section.id)])
}
