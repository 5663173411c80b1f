import { fold } from '#renderer/model/lists/searchStems.ts'

/** How much of a long name stands before what was found in it. */
const MATCH_LEAD = 10

export interface MarkedName {
  readonly before: string
  readonly found: string
  readonly after: string
}

/** The place of the find text in a name; a name that it does not stand in is all `before`. */
export function markedName(name: string, asked: string): MarkedName {
  const sought = fold(asked)
  const first = sought === '' ? -1 : fold(name).indexOf(sought)
  if (first < 0) return { before: name, found: '', after: '' }

  // One letter may be found as two, as "ß" is by "ss".
  const places = name.split('').flatMap((letter, at) => Array.from(fold(letter), () => at))
  const [at = 0, end] = [places[first], places[first + sought.length]]
  const before = at > 2 * MATCH_LEAD ? `…${name.slice(at - MATCH_LEAD, at)}` : name.slice(0, at)
  return { before, found: name.slice(at, end), after: end === undefined ? '' : name.slice(end) }
}
