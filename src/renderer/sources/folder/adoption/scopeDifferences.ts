import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import { isPlainRecord, isRowWithId, isText } from '#renderer/model/lists/plainData.ts'
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import { blank } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories, ScopeState } from '#renderer/model/repositories/repositories.ts'
import { resolveActive } from '#renderer/model/scopes/activeView.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

/** A scope as one of the places to keep work has it. */
export interface KeptState {
  readonly images: Repositories['images']
  readonly state: ScopeState
}

/** The parts in which two scopes say something else, whatever the places that keep them make of form and order. */
export function differencesBetween(
  one: ScopeState,
  other: ScopeState,
  { ignoreName = false } = {},
): string[] {
  const [was, is] = [said(one, ignoreName), said(other, ignoreName)]
  return [...new Set([...Object.keys(was), ...Object.keys(is)])]
    .filter((part) => stableJson(was[part]) !== stableJson(is[part]))
    .toSorted(byId)
}

function said({ model, ...scope }: ScopeState, ignoreName: boolean): Readonly<Record<string, unknown>> {
  const { name, unread: _left, ...lists } = model
  const { logoLibrary, kind, unitTypeId, client, links, relevantTo, images } = scope
  const parts = {
    ...lists,
    ...(!ignoreName && { name }),
    activeDiagramId: resolveActive(model, scope.activeDiagramId),
    logoLibrary,
    kind,
    unitTypeId,
    client,
    links,
    relevantTo,
    images: images.map(({ name: picture, contentAddress }) => `${picture} ${contentAddress}`).toSorted(byId),
  }
  return (plain(parts) ?? {}) as Readonly<Record<string, unknown>>
}

/**
 * What says nothing is left out, since a file format keeps no empty lists and no blanks at the end of a text, and one
 * kind of line break.
 */
function plain(value: unknown): unknown {
  if (typeof value === 'string') return value.replaceAll(/\r\n?/g, '\n').trimEnd()
  if (Array.isArray(value)) {
    const rows = value.map(plain).filter((row) => row !== undefined)
    if (rows.length === 0) return undefined
    const keys = new Map(rows.map((row) => [row, keyOf(row)]))
    if ([...keys.values()].includes(undefined)) return rows
    return rows.toSorted((one, other) => byId(keys.get(one)!, keys.get(other)!))
  }
  if (!isPlainRecord(value)) return value ?? undefined
  const fields = Object.entries(value)
    .map(([key, field]) => [key, plain(field)] as const)
    .filter(([, field]) => field !== undefined)
  return fields.length > 0 ? Object.fromEntries(fields) : undefined
}

/** What a row is known by, wherever it stands: the lines and routes of a board have no id of their own. */
function keyOf(row: unknown): string | undefined {
  if (isRowWithId(row)) return row.id
  return isPlainRecord(row) && isText(row.relationId) ? row.relationId : undefined
}

/** The kinds of pictures of which the second scope lacks some, or has others under their names. */
export async function picturesDiffer(
  one: KeptState,
  other: KeptState,
): Promise<('images' | 'drawingPictures')[]> {
  const lists: ('images' | 'drawingPictures')[] = []
  for (const { name, contentAddress } of one.state.images) {
    const picture = await other.images.bytes(other.state.id, name)
    if (picture && (await contentAddressOf(new Uint8Array(picture.bytes))) === contentAddress) continue
    lists.push('images')
    break
  }
  for (const address of drawingPictureAddresses(one.state.model.diagrams)) {
    // What the browser itself has lost cannot be asked of the folder.
    if (!(await one.images.bytesAt(one.state.id, address))) continue
    if (await other.images.bytesAt(other.state.id, address)) continue
    lists.push('drawingPictures')
    break
  }
  return lists
}

/** Whether a folder's scope holds nothing but what is about to come into it. */
export function holdsNothing(there: ScopeState, arriving: ScopeState): boolean {
  if (there.unreadable?.length || there.later) return false
  const coming = new Set([
    ...arriving.images.map(({ contentAddress }) => contentAddress),
    ...drawingPictureAddresses(arriving.model.diagrams),
  ])
  const { kind: _kind, ...rest } = there
  const images = there.images.filter(({ contentAddress }) => !coming.has(contentAddress))
  return blank({ ...rest, images, model: { ...there.model, name: '' } })
}
