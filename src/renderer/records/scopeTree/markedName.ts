import { fold } from '#renderer/model/lists/searchStems.ts'

/** How much of a long name stands before what was found in it. */
const MATCH_LEAD = 10

export interface MarkedName {
  readonly before: string
  readonly found: string
  readonly after: string
}

/** The place of the find text in a name; a name that it does not stand in, or not letter for letter, is all `before`. */
export function markedName(name: string, asked: string): MarkedName {
  const folded = fold(name)
  const sought = fold(asked)
  const at = sought === '' || folded.length !== name.length ? -1 : folded.indexOf(sought)
  if (at < 0) return { before: name, found: '', after: '' }

  const before = at > 2 * MATCH_LEAD ? `…${name.slice(at - MATCH_LEAD, at)}` : name.slice(0, at)
  const end = at + sought.length
  return { before, found: name.slice(at, end), after: name.slice(end) }
}
