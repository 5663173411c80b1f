/*
 * Reads, writes and removes what a scope contains, inside a transaction that the caller has
 * opened. Reading builds up in steps: readModel makes a usable model out of the stored record,
 * readContent adds the images and readState adds the scope's identity. Content that cannot be read
 * comes back as a substitute with unreadable set, so a caller has to look at that before writing
 * it back. Older formats are migrated on reading without being stored; writeContent puts down the
 * current format.
 */
import { migrateModel } from '#renderer/model/earlierFormats/migrateModel.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { ScopeState } from '#renderer/model/repositories/repositories.ts'
import {
  type ScopeContent,
  type ScopeDescription,
  emptyContent,
} from '#renderer/model/scopes/scopeContent.ts'

import { drawingsNamed, libraryNamed } from '../history/namedPictures.ts'
import { keyOf, ofScope } from '../transactions/shelfKeys.ts'
import type { KeptScope, KeptTransaction } from './keptShelves.ts'

/**
 * Decides how a stored record is read: with 4 here, a record of format 3 is migrated, one of
 * format 4 is taken as it is, and one of format 5 is reported as later.
 */
const CONTENT_FORMAT = 4

interface StoredContent {
  readonly format: number
  readonly model: StoredModel
  readonly description: ScopeDescription
}

export interface ReadModel {
  readonly content: Omit<ScopeContent, 'images'>
  readonly unreadable?: readonly string[]
  readonly later?: true
}

export interface ReadContent extends ReadModel {
  readonly content: ScopeContent
}

export async function readModel(tx: KeptTransaction, { id, says }: KeptScope): Promise<ReadModel> {
  const stored = await tx.get('contents', id)
  // A missing record, or one that is no plain record, leaves all three undefined and so ends in
  // the unreadable answer below.
  const { format, model: held, description } = isPlainRecord(stored) ? stored : {}
  const isLater = typeof format === 'number' && format > CONTENT_FORMAT
  if (typeof format === 'number' && !isLater && isPlainRecord(held)) {
    const model = format === CONTENT_FORMAT ? held : migrateModel(held)
    if (hasLists(model)) return { content: { ...(description as ScopeDescription), model } }
  }

  // A model of a later format is still shown if it has the three lists. Otherwise an empty one
  // stands in, under the name the scope's own record gives.
  const content = { model: hasLists(held) ? held : emptyContent(says.name).model }
  return isLater
    ? { content, unreadable: [`written by a later version (format ${format})`], later: true }
    : { content, unreadable: ['its model could not be read'] }
}

/**
 * Checks that the three lists are there, not what is in them.
 */
function hasLists(model: unknown): model is StoredModel {
  return isPlainRecord(model) && [model.elements, model.relations, model.diagrams].every(Array.isArray)
}

export async function readContent(tx: KeptTransaction, scope: KeptScope): Promise<ReadContent> {
  const read = await readModel(tx, scope)
  const library = await tx.range('library', ofScope(scope.id))
  return { ...read, content: { ...read.content, images: library.map(({ value }) => value) } }
}

export async function readState(tx: KeptTransaction, scope: KeptScope): Promise<ScopeState> {
  const { content, unreadable, later } = await readContent(tx, scope)
  const { id, address, revision, updatedAt } = scope
  return {
    ...content,
    id,
    address,
    revision,
    ...(updatedAt !== undefined && { updatedAt }),
    ...(unreadable && { unreadable }),
    ...(later && { later }),
  }
}

/** Writes a scope's content over the one there, whose library is handed in as it stood. */
export async function writeContent(
  tx: KeptTransaction,
  scope: string,
  library: readonly ImageEntry[],
  { model, images, ...description }: ScopeContent,
  now: number,
): Promise<void> {
  // Must come before the put: a transaction shows a work its own writes, so a later read would
  // give the new content and the old drawings would be lost.
  const before = await tx.get('contents', scope)
  const content: StoredContent = { format: CONTENT_FORMAT, model, description }
  tx.put('contents', scope, content)

  const held = new Map(library.map((image) => [image.name, image]))
  const kept = new Set(images.map(({ name }) => name))
  // With images a and b held and b and c handed in, a is deleted, c is put, and b is put only if
  // it differs.
  for (const name of held.keys()) if (!kept.has(name)) tx.delete('library', keyOf(scope, name))
  for (const image of images) {
    if (!same(image, held.get(image.name))) tx.put('library', keyOf(scope, image.name), image)
  }

  // Earlier content that does not read counts as having had no drawings.
  const drawn = isPlainRecord(before) && hasLists(before.model) ? before.model.diagrams : []
  await libraryNamed(tx, scope, library, images, now)
  await drawingsNamed(tx, scope, drawn, model.diagrams, now)
}

/** Removes everything that is kept for a scope, its history with it. */
export function forget(tx: KeptTransaction, scope: string): void {
  tx.delete('scopes', scope)
  tx.delete('contents', scope)
  const own = ofScope(scope)
  for (const shelf of ['library', 'bytes', 'bytesNamed', 'bytesUnnamed', 'entries', 'entryStates'] as const) {
    tx.deleteRange(shelf, own)
  }
  // This key begins with 'scope' and not with the scope's id, so it is deleted by itself and not
  // as a range.
  tx.delete('settings', scopeSettingsKey(scope))
}

export function scopeSettingsKey(scope: string): string {
  return keyOf('scope', scope)
}
