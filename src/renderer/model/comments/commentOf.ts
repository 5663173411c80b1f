/*
 * Reads a row of unknown shape into a comment, field by field, and refuses it when a required
 * field is missing or broken. Optional fields that do not fit are left off instead. The result is
 * built anew, so keys that are not known here do not get through.
 */
import type { Comment } from '../kinds/comment.ts'
import type { PickedPerson } from '../kinds/personReference.ts'
import { listOfKind } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'

/** The comment that a row of a thread's file holds, if it holds one. */
export function commentOf(row: unknown): Comment | undefined {
  if (!isPlainRecord(row)) return undefined

  const id = filledText(row.id)
  const at = filledText(row.at)
  const by = authorIn(row.by)
  const about = recordIn(row.about)
  const removed = removalIn(row.removed)
  // A removed comment may lack a body, any other needs one; an empty text is enough. The removal
  // must therefore be read before this check.
  if (!id || !at || !by || !about || (!removed && !isText(row.body))) return undefined

  const replyTo = filledText(row.replyTo)
  const edited = filledText(row.edited)
  const via = filledText(row.via)
  const from = originIn(row.from)
  return {
    id,
    about: { kind: about.kind, id: about.id },
    by,
    at,
    body: !removed && isText(row.body) ? row.body : '',
    ...(replyTo && { replyTo }),
    ...(edited && { edited }),
    ...(removed && { removed }),
    ...(via && { via }),
    ...(from && { from }),
  }
}

/**
 * An empty text counts as missing, so an empty id or time refuses the row.
 */
const filledText = (value: unknown) => (isText(value) && value !== '' ? value : undefined)

function authorIn(value: unknown): PickedPerson | undefined {
  const person = isPlainRecord(value) ? filledText(value.person) : undefined
  return person === undefined ? undefined : { person }
}

function recordIn(value: unknown): RecordReference | undefined {
  if (!isPlainRecord(value) || !isText(value.kind) || !isText(value.id)) return undefined
  // A kind without a record list gives undefined, which refuses the comment when it stands in
  // about and drops the mark when it stands in from.
  return listOfKind(value.kind) && { kind: value.kind, id: value.id }
}

function removalIn(value: unknown): Comment['removed'] {
  if (!isPlainRecord(value)) return undefined
  const at = filledText(value.at)
  const by = authorIn(value.by)
  return at && by ? { at, by } : undefined
}

function originIn(value: unknown): Comment['from'] {
  const record = recordIn(value)
  const scope = isPlainRecord(value) ? value.scope : undefined
  // An empty scope is kept, unlike other empty texts, because cameFrom tells a set scope from a
  // missing one by undefined.
  return record && { ...record, ...(isText(scope) && { scope }) }
}
