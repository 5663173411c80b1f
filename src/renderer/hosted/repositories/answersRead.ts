import { isPlainRecord, isTextList } from '#renderer/model/lists/plainData.ts'
import { imageEntryRefusal, type ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type {
  HistoryEntry,
  Refused,
  ScopeNode,
  ScopeState,
  ScopeTree,
} from '#renderer/model/repositories/repositories.ts'
import { DESCRIPTION_KEYS, emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { replace, workingOf } from '#renderer/model/scopes/scopeSteps.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import { listIn, textIn, timeIn } from '#shared/protocol/readFields.ts'

/*
 * What a server answers is read here, once. An answer that cannot be what was asked for fails as no answer at all:
 * nothing of it is shown or kept.
 */

export class Unreadable extends Error {
  override readonly name = 'Unreadable'
}

/** The answer as it was read; fails where it was none. */
export function readable<Answer>(answer: Answer | undefined, what: string): Answer {
  if (answer === undefined) throw new Unreadable(`the server has answered with no ${what}`)
  return answer
}

export function refusalIn(body: unknown): Refused | undefined {
  const { refused, scope, stepId } = recordOf(body)
  if (typeof refused !== 'string') return undefined
  return given({ refused, scope: textIn(scope), stepId: textIn(stepId) })
}

export function treeIn(body: unknown): ScopeTree | undefined {
  const { revision, root, unreadable } = recordOf(body)
  const read = nodeIn(root)
  if (!read) return undefined
  return {
    revision: textIn(revision) ?? '',
    root: read,
    ...(isTextList(unreadable) && { unreadable }),
  }
}

function nodeIn(value: unknown): ScopeNode | undefined {
  if (!isPlainRecord(value)) return undefined
  const { id, address, name, diagrams } = value
  if (typeof id !== 'string' || typeof address !== 'string') return undefined
  return {
    ...value,
    id,
    address,
    name: textIn(name) ?? '',
    diagrams: typeof diagrams === 'number' ? diagrams : 0,
    children: listIn(value.children, nodeIn),
  }
}

const NO_SCOPE = workingOf(emptyContent(''))

/** A scope that could be put in place of another; the same rules say whether it is one. */
export function stateIn(value: unknown): ScopeState | undefined {
  if (!isPlainRecord(value)) return undefined
  const { id, address, revision, updatedAt, unreadable, later, model } = value
  if (![id, address, revision].every((text) => typeof text === 'string')) return undefined
  const said = Object.fromEntries(
    DESCRIPTION_KEYS.flatMap((key) => (value[key] === undefined ? [] : [[key, value[key]]])),
  )
  const images = listIn(value.images, imageIn)
  if (!replace(NO_SCOPE, { content: { ...said, model, images } }).ok) return undefined
  return {
    ...said,
    id,
    address,
    revision,
    model,
    images,
    ...(typeof updatedAt === 'string' && { updatedAt }),
    ...(isTextList(unreadable) && { unreadable }),
    ...(later === true && { later }),
  } as ScopeState
}

export const imageIn = (value: unknown): ImageEntry | undefined =>
  imageEntryRefusal(value) === undefined ? (value as ImageEntry) : undefined

/** What the server leaves out of a move is not for this person to know: a word stands there. */
export function entryIn(value: unknown, elsewhere: () => string): HistoryEntry | undefined {
  if (!isPlainRecord(value)) return undefined
  const { id, scope, at, by, labels, moved } = value
  if (typeof id !== 'string' || typeof scope !== 'string') return undefined
  const { from, to } = recordOf(moved)
  return {
    ...value,
    id,
    scope,
    at: timeIn(at),
    by: textIn(by) ?? '',
    labels: listIn(labels, textIn),
    ...(isPlainRecord(moved) && {
      moved: { from: textIn(from) ?? elsewhere(), to: textIn(to) ?? elsewhere() },
    }),
  }
}
