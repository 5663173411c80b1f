import type { Translate } from '#shared/words/interpolate.ts'
import { LANGUAGES } from '#shared/words/languages.ts'
import { WORDS } from '#shared/words/wordTables.ts'

import { headingsAt } from '../documents/headings.ts'

/** The headings that a new record begins with. */
const SECTIONS = {
  observation: ['observation.tplSaw', 'observation.tplEvidence', 'observation.tplAffected'],
  cause: ['observation.tplWhy', 'observation.tplVerify'],
  solution: [
    'solution.tplIdea',
    'solution.tplCostsBenefits',
    'solution.tplAlternatives',
    'solution.tplRisks',
  ],
  experiment: ['solution.tplSetUp'],
}

function template(keys: readonly string[], t: Translate): string {
  return keys.map((key) => `## ${t(key)}\n`).join('\n')
}

export const observationTemplate = (t: Translate) => template(SECTIONS.observation, t)
export const causeTemplate = (t: Translate) => template(SECTIONS.cause, t)
export const solutionTemplate = (t: Translate) => template(SECTIONS.solution, t)
export const experimentTemplate = (t: Translate) => template(SECTIONS.experiment, t)

/** A record's text to be read, without those headings of its template under which nothing is written. */
export function writtenSections(body: string): string {
  const begun = new Set(
    Object.values(SECTIONS)
      .flat()
      .flatMap((key) => [...spellingsOf(key)]),
  )
  const headings = headingsAt(body)
  const kept = headings.map(({ at, level, text }, index) => {
    const next = headings[index + 1]
    const section = body.slice(at, next?.at)
    const isBlank = !section.trim().includes('\n') && (next === undefined || next.level <= level)
    return isBlank && begun.has(text.toLowerCase()) ? '' : section
  })
  return body.slice(0, headings[0]?.at) + kept.join('')
}

/** A new record's text: what was written, else its template. */
export function bodyOr(body: string | undefined, templateText: string): string {
  return body === undefined || body.trim() === '' ? templateText : body
}

/** Whether a cause's text says why it is thought to be one, and how that was checked. */
export function causeEvidence(body: string): {
  readonly why: boolean
  readonly verify: boolean
  readonly complete: boolean
} {
  const why = isFilled(body, 'observation.tplWhy')
  const verify = isFilled(body, 'observation.tplVerify')
  return { why, verify, complete: why && verify }
}

function isFilled(body: string, key: string): boolean {
  const spellings = spellingsOf(key)
  let isOpen = false
  for (const line of body.split('\n')) {
    const heading = headingIn(line)
    if (heading !== undefined) isOpen = spellings.has(heading)
    else if (isOpen && line.trim() !== '') return true
  }
  return false
}

/** Puts a line at the end of the section under a heading, which is added where the text has none. */
export function underHeading(body: string, key: string, line: string, t: Translate): string {
  const spellings = spellingsOf(key)
  const lines = body.split('\n')
  const heading = lines.findIndex((each) => spellings.has(headingIn(each) ?? ''))
  if (heading < 0) {
    const before = body.trim() === '' ? '' : `${body.trimEnd()}\n\n`
    return `${before}## ${t(key)}\n\n${line}\n`
  }

  const next = lines.findIndex((each, at) => at > heading && headingIn(each) !== undefined)
  const end = next < 0 ? lines.length : next
  const section = lines.slice(heading, end).join('\n').trimEnd()
  return [...lines.slice(0, heading), section, '', line, '', ...lines.slice(end)].join('\n')
}

/** Writes why a cause is thought to be one into its text. */
export function withReason(body: string, reason: string, t: Translate): string {
  return reason.trim() === '' ? body : underHeading(body, 'observation.tplWhy', reason.trim(), t)
}

/** A text written in one language is read the same in another. */
export function spellingsOf(key: string): ReadonlySet<string> {
  const texts = LANGUAGES.map((language) => WORDS.get(key)?.[language].trim().toLowerCase() ?? '')
  return new Set(texts.filter((text) => text !== ''))
}

/** The words of a heading line in lower case; nothing for any other line. */
function headingIn(line: string): string | undefined {
  const marks = /^#{1,6}(?=\s)/.exec(line)
  if (!marks) return undefined

  const text = line.slice(marks[0].length).trim()
  let end = text.length
  while (text[end - 1] === '#') end -= 1
  return text.slice(0, end).trim().toLowerCase()
}
