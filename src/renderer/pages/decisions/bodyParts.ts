import { madrTemplate } from '#renderer/model/decisions/madrTemplate.ts'
import { headingsAt } from '#renderer/model/documents/headings.ts'
import { LANGUAGES } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

/** A stretch of a decision's text that is written in a box of its own. */
export interface BodyPart {
  /** The whole line as written, with its line end; empty for what stands before the first heading. */
  readonly heading: string
  /** All that follows, up to the next such heading. */
  readonly text: string
}

/** Cuts a text at its headings of the second and third level. Joined again the parts are the very same text. */
export function bodyParts(body: string): BodyPart[] {
  const cuts = headingsAt(body).flatMap(({ level, at }) => (level === 2 || level === 3 ? at : []))
  const before = { heading: '', text: body.slice(0, cuts[0]) }
  const headed = cuts.map((at, index) => {
    const section = body.slice(at, cuts[index + 1])
    const end = section.indexOf('\n') + 1 || section.length
    return { heading: section.slice(0, end), text: section.slice(end) }
  })
  return before.text === '' && headed.length > 0 ? headed : [before, ...headed]
}

export function joinedParts(parts: readonly BodyPart[]): string {
  return parts.map(({ heading, text }) => heading + text).join('')
}

/** What the heading says; nothing for the text before the first. */
export function partName({ heading }: BodyPart): string {
  return headingsAt(heading)[0]?.text ?? ''
}

export function isSubPart({ heading }: BodyPart): boolean {
  return headingsAt(heading)[0]?.level === 3
}

/** Without the blank lines around it. */
export function partText({ text }: BodyPart): string {
  return text.replace(/^(?:[^\S\n]*\n)+/, '').trimEnd()
}

export function withText({ heading }: BodyPart, text: string, isLast: boolean): BodyPart {
  // A heading right behind the last word would be no heading any more.
  if (heading === '') return { heading, text: isLast || text === '' ? text : `${text}\n\n` }
  const line = heading.endsWith('\n') ? heading : `${heading}\n`
  return { heading: line, text: `\n${text}\n${isLast ? '' : '\n'}` }
}

/** In every language, since a colleague may have begun the decision in theirs. */
const PLACEHOLDERS = new Set(
  LANGUAGES.flatMap((language) => bodyParts(madrTemplate(translator(language))).map(partText)),
)

/** Whether a part still says what the template put there, or nothing. */
export function isUnwritten(part: BodyPart): boolean {
  return part.heading !== '' && PLACEHOLDERS.has(partText(part))
}

/** The text without the parts that nobody has written yet. */
export function writtenBody(body: string): string {
  const parts = bodyParts(body)
  return joinedParts(
    parts.filter((part, at) => {
      if (!isUnwritten(part)) return true
      if (isSubPart(part)) return false
      const next = parts.findIndex((other, index) => index > at && !isSubPart(other))
      const under = parts.slice(at + 1, next < 0 ? undefined : next)
      return under.some((sub) => !isUnwritten(sub))
    }),
  )
}
