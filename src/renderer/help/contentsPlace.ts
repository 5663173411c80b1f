import type { ChapterOutline } from './text/outline.ts'
import { GETTING_STARTED, othersOf, REFERENCE } from './text/places.ts'

interface ContentsPlace {
  readonly atStart: boolean
  /** The chapter whose sections are listed. */
  readonly chapter?: string | undefined
  readonly inReference: boolean
  /** The chapter whose topics are listed. */
  readonly topicsOf?: string | undefined
}

/** What the contents show open for a place of the help. */
export function contentsPlace(outline: readonly ChapterOutline[], place: string | undefined): ContentsPlace {
  const isStart = place === undefined || place === GETTING_STARTED || place.startsWith(`${GETTING_STARTED}~`)
  if (isStart) return { atStart: true, inReference: false }
  const holder = outline.find((chapter) => holds(chapter, place))?.id
  if (place.includes('~')) return { atStart: false, inReference: true, topicsOf: holder }
  return { atStart: false, inReference: place === REFERENCE, chapter: holder }
}

function holds({ id, sections }: ChapterOutline, place: string): boolean {
  const isOwn = place === id || place === othersOf(id) || place.startsWith(`${id}~`)
  return isOwn || sections.some((section) => section.id === place)
}
