import type { Translate } from '#shared/words/interpolate.ts'
import { inSentence } from '#shared/words/labelForms.ts'
import type { Language } from '#shared/words/languages.ts'

import type { ActivityLine } from './activityLine.ts'
import { stepWords } from './stepWords.ts'

/** How many changes the first line of a subject names. */
const NAMED_IN_SUBJECT = 3
const SUBJECT_LIMIT = 100

/** What a snapshot is called until somebody writes better: one line, and all changes below where they are more. */
export function draftEntrySubject(
  summaries: readonly ActivityLine[],
  s: Translate,
  language: Language,
): string {
  const lines = mergedLines(
    summaries.map((summary) => stepWords(summary, s, language)),
    s,
  )
  const [first = '', ...next] = lines.slice(0, NAMED_IN_SUBJECT)
  const named = [first, ...next.map((line) => inSentence(line, language))].join(', ')
  const others = lines.length - NAMED_IN_SUBJECT
  const whole = others > 0 ? `${named}${s('entry.andMore', { count: others })}` : named
  const subject = whole.length > SUBJECT_LIMIT ? `${whole.slice(0, SUBJECT_LIMIT - 1).trimEnd()}…` : whole
  return subject === named && others <= 0
    ? subject
    : [subject, '', ...lines.map((line) => `- ${line}`), ''].join('\n')
}

/** Each line once, in the order of its first time, with how often it stood there. */
export function mergedLines(lines: readonly string[], s: Translate): readonly string[] {
  const counts = new Map<string, number>()
  for (const line of lines) counts.set(line, (counts.get(line) ?? 0) + 1)
  return [...counts].map(([line, count]) => (count === 1 ? line : s('history.repeated', { line, count })))
}
