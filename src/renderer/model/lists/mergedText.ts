import { grouped } from './grouped.ts'
import { isText } from './plainData.ts'
import { same } from './sameData.ts'

interface Versions {
  readonly before: unknown
  readonly mine: unknown
  readonly theirs: unknown
}

/** Lines that came in the place of others. */
interface Change {
  readonly at: number
  readonly gone: number
  readonly come: readonly string[]
}

type Changes = readonly Change[]

/**
 * A text with the lines that each of two people changed in it. Nothing where these are the same lines or neighbours:
 * only the two know what should stand there.
 */
export function mergedText({ before, mine, theirs }: Versions): string | undefined {
  if (!isText(before) || !isText(mine) || !isText(theirs)) return undefined
  const lines = before.split('\n')
  const [own, others] = [mine, theirs].map((text) => changesIn(lines, text.split('\n'))) as [Changes, Changes]
  const added = others.filter((change) => !own.some((each) => same(each, change)))
  const said = new Set(own.flatMap(wordsIn))
  // One who went on from the other's words has them already, though not as the same change.
  if (added.flatMap(wordsIn).some((line) => said.has(line))) return undefined

  const changes = [...own, ...added].toSorted((one, other) => one.at - other.at)
  let end = -1
  for (const { at, gone } of changes) {
    if (at <= end) return undefined
    end = at + gone
  }
  for (const { at, gone, come } of changes.toReversed()) lines.splice(at, gone, ...come)
  return lines.join('\n')
}

/** The lines that say something: rules, fences and empty ones stand in many places. */
const wordsIn = ({ come }: Change) => come.filter((line) => /[\p{L}\p{N}]/u.test(line))

function changesIn(before: readonly string[], after: readonly string[], at = 0): Changes {
  const { was, is, length } = longestRun(before, after)
  if (length === 0) {
    return before.length + after.length > 0 ? [{ at, gone: before.length, come: after }] : []
  }
  return [
    ...changesIn(before.slice(0, was), after.slice(0, is), at),
    ...changesIn(before.slice(was + length), after.slice(is + length), at + was + length),
  ]
}

/** The most lines that stand in both, one after the other, with where they begin in each. */
function longestRun(before: readonly string[], after: readonly string[]) {
  const places = grouped(after.keys(), (is) => [after[is]!])
  let longest = { was: 0, is: 0, length: 0 }
  /** How many lines are alike up to each line of the other text. */
  let runs = new Map<number, number>()
  for (const [was, line] of before.entries()) {
    const here = new Map<number, number>()
    for (const is of places.get(line) ?? []) {
      const length = (runs.get(is - 1) ?? 0) + 1
      here.set(is, length)
      if (length > longest.length) longest = { was: was - length + 1, is: is - length + 1, length }
    }
    runs = here
  }
  return longest
}
