import { spellingsOf } from '#renderer/model/analysis/bodySections.ts'
import { headingsAt } from '#renderer/model/documents/headings.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The parts in which an observation is described, in their order. */
export const SECTION_HEADING = {
  saw: 'observation.tplSaw',
  evidence: 'observation.tplEvidence',
  affected: 'observation.tplAffected',
} as const

export type ObservationSection = keyof typeof SECTION_HEADING
export type ObservationSections = Readonly<Record<ObservationSection, string>>

const SECTIONS = Object.keys(SECTION_HEADING) as ObservationSection[]

export const NO_SECTIONS: ObservationSections = { saw: '', evidence: '', affected: '' }

export function observationBody(sections: ObservationSections, t: Translate): string {
  return SECTIONS.map((section) => {
    const text = sections[section].trim()
    return `## ${t(SECTION_HEADING[section])}\n\n${text === '' ? '' : `${text}\n`}`
  }).join('\n')
}

/** The sections of a text, in whatever language it has its headings; nothing for a text of another form. */
export function observationSections(body: string): ObservationSections | undefined {
  const headings = headingsAt(body)
  if (body.slice(0, headings[0]?.at).trim() !== '') return undefined

  const named = headings.map(({ text }) =>
    SECTIONS.findIndex((section) => spellingsOf(SECTION_HEADING[section]).has(text.toLowerCase())),
  )
  if (named.some((section, at) => section <= (named[at - 1] ?? -1))) return undefined

  const texts = headings.map(({ at }, index) => {
    const [, ...lines] = body.slice(at, headings[index + 1]?.at).split('\n')
    return [SECTIONS[named[index]!], lines.join('\n').trim()]
  })
  return { ...NO_SECTIONS, ...Object.fromEntries(texts) }
}
