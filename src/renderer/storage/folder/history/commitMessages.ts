import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'

const DEFAULT_SUBJECT = 'Snapshot'
export const SCOPE_TRAILER = 'Brackwyn-Scope'
const MOVED_TRAILER = 'Brackwyn-Moved-From'
const ROOT_IN_TRAILER = '.'

interface Placed {
  readonly id: string
  readonly address: string
}

/** What a commit says of the scopes that it is about, so that each is found again wherever it goes. */
export function snapshotMessage(subject: string | undefined, scopes: readonly Placed[]): string {
  return messageOf(subject, scopes.map(scopeTrailer))
}

/** The first of the moves is the one that was asked for. The others that the commit is about stay where they are. */
export function moveMessage(
  moves: readonly { readonly id: string; readonly from: string; readonly to: string }[],
  others: readonly Placed[] = [],
): string {
  const trailers = moves.flatMap(({ id, from, to }) => [
    scopeTrailer({ id, address: to }),
    movedTrailer({ id, address: from }),
  ])
  return messageOf(`Moved from ${moves[0]?.from} to ${moves[0]?.to}`, [
    ...trailers,
    ...others.map(scopeTrailer),
  ])
}

/** What follows the first paragraph, such as the list of all changes, stays a text of its own. */
function messageOf(subject: string | undefined, trailers: readonly string[]): string {
  const [first, ...more] = (subject ?? '').trim().split(/\n\s*\n/)
  return [subjectLine(first), ...more.map((text) => text.trim()), trailers.join('\n')].join('\n\n')
}

const subjectLine = (subject = '') => subject.replaceAll(/\s+/g, ' ').trim() || DEFAULT_SUBJECT

const scopeTrailer = (scope: Placed) => trailer(SCOPE_TRAILER, scope)
const movedTrailer = (scope: Placed) => trailer(MOVED_TRAILER, scope)
const trailer = (name: string, { id, address }: Placed) =>
  `${name}: ${id} ${address === ROOT_SCOPE ? ROOT_IN_TRAILER : address.normalize('NFC')}`

/** By identity: where the commit says each scope is. Empty for a commit that somebody else made. */
export const trailersOf = (message: string) => addressTrailers(message, SCOPE_TRAILER)

/** By identity: where each scope was that the commit moved. */
export const movesOf = (message: string) => addressTrailers(message, MOVED_TRAILER)

function addressTrailers(message: string, name: string): ReadonlyMap<string, string> {
  const paragraphs = message.trimEnd().split(/\n(?:[ \t\r]*\n)+/)
  const lines = paragraphs.length > 1 ? paragraphs.at(-1)!.split(/\r?\n/) : []
  if (!lines.every((line) => /^[A-Za-z0-9-]+: \S/.test(line))) return new Map()

  return new Map(
    lines.flatMap((line) => {
      const [key, id, address, ...more] = line.split(/\s+/)
      if (key !== `${name}:` || id === undefined || address === undefined || more.length > 0) return []
      return [[id, address === ROOT_IN_TRAILER ? ROOT_SCOPE : address]]
    }),
  )
}
