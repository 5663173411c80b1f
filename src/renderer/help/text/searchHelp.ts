import { fold, queryTokens } from '#renderer/model/lists/searchStems.ts'

import type { HelpText } from './helpText.ts'
import type { ChapterOutline } from './outline.ts'
import { GETTING_STARTED, startStepId, topicId } from './places.ts'

interface IndexEntry {
  readonly id: string
  readonly title: string
  readonly chapter: string
  /** As it is searched: folded. */
  readonly name: string
  readonly body: string
  readonly text: string
}

export interface HelpHit {
  readonly id: string
  readonly title: string
  readonly chapter: string
  readonly excerpt: string
}

const MOST_HITS = 60
const IN_NAME = 10
const IN_BODY = 1

/** The places that say every word of the query, best first. */
export function searchHelp(index: readonly IndexEntry[], query: string, limit = MOST_HITS): HelpHit[] {
  const words = queryTokens(query)
  const [first] = words
  if (first === undefined) return []
  return index
    .map((entry) => ({ entry, score: scoreOf(entry, words) }))
    .filter(({ score }) => score > 0)
    .toSorted((a, b) => b.score - a.score)
    .slice(0, limit)
    .map(({ entry }) => ({
      id: entry.id,
      title: entry.title,
      chapter: entry.chapter,
      excerpt: excerptOf(entry, first),
    }))
}

function scoreOf({ name, body }: IndexEntry, words: readonly string[]): number {
  let score = 0
  for (const word of words) {
    if (name.includes(word)) score += IN_NAME
    else if (body.includes(word)) score += IN_BODY
    else return 0
  }
  return score
}

export function helpIndex(outline: readonly ChapterOutline[], text: HelpText): IndexEntry[] {
  const steps = text.start?.steps ?? []
  return [
    ...steps.map((step, at) =>
      entryOf(startStepId(at), step.title, GETTING_STARTED, step.text.replace(/[*`_]/g, '')),
    ),
    ...outline.flatMap((chapter) => chapterEntries(chapter, text)),
  ]
}

function chapterEntries({ id, sections }: ChapterOutline, text: HelpText): IndexEntry[] {
  const words = text.chapters?.[id]
  const topics = text.background?.[id] ?? []
  const own = words && [words.intro, words.worked?.title, ...(words.worked?.steps ?? [])]
  return [
    ...(own ? [entryOf(id, words.title, id, own.filter(Boolean).join(' '))] : []),
    ...sections.flatMap((section) => {
      const said = text.sections?.[section.id]
      if (!said) return []
      const [title, what, where, steps, example, keys = ''] = said
      return [entryOf(section.id, title, id, [what, where, ...steps, example, keys].join(' '))]
    }),
    ...topics.map((topic, at) =>
      entryOf(topicId(id, at), topic.title, id, topic.text.replace(/[*`_#|]/g, '')),
    ),
  ]
}

function entryOf(id: string, title: string, chapter: string, text: string): IndexEntry {
  return { id, title, chapter, text, name: fold(title), body: fold(text) }
}

const WHOLE = 140
const BEFORE = 50
const AROUND = 160

export function excerptOf({ body, text }: Pick<IndexEntry, 'body' | 'text'>, word: string): string {
  const found = body.indexOf(word)
  if (found === -1) return text.slice(0, WHOLE)
  const start = Math.max(0, found - BEFORE)
  const end = start + AROUND
  return (start > 0 ? '…' : '') + text.slice(start, end).trim() + (end < text.length ? '…' : '')
}
