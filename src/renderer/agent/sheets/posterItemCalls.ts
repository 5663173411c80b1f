/*
 * Adds, changes and removes the free items of a poster, which are notes and pictures. Each call
 * first finds its sheet, and for a change or a removal the item on it, and passes a refusal
 * straight on. What an item says is checked by noteSaid or pictureSaid, which adding and updating
 * share. A new item without a full spot of its own gets one from the poster's present layout.
 */
import { unionRects } from '#renderer/geometry/rectangles.ts'
import { itemsOf } from '#renderer/model/boards/itemCommands.ts'
import type { PosterItem } from '#renderer/model/kinds/diagram.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { CONTENT_ADDRESS } from '#renderer/model/pictures/contentAddress.ts'
import { POSTER_GAP, POSTER_WIDTH } from '#renderer/model/sheets/poster/firstLayout.ts'
import { freePlace } from '#renderer/model/sheets/poster/freePlace.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { freshId } from '../writes/freshId.ts'
import { sheetAsked } from '../writes/viewAsked.ts'
import { missing, wrong } from '../writes/wrong.ts'
import { sizeRefusal } from './placingOnSheet.ts'
import { posterOf } from './posterOf.ts'

/**
 * Each side falls back by itself: a width of 300 without a height gives 300 by 120.
 */
const ITEM_SIZE = { width: 220, height: 120 }

export const posterItemCalls = {
  'posterItem.add': { change: addItem },
  'posterItem.remove': { change: removeItem },
  'posterItem.update': { change: updateItem },
} satisfies Calls

function addItem(args: CallArguments<'posterItem.add'>, view: WriteView): Prepared | AgentAnswer {
  const sheet = sheetAsked(args, view)
  if ('refusal' in sheet) return sheet
  const { id: diagramId } = sheet
  const { kind } = args
  if (!kind) return missing('kind')
  const badSize = sizeRefusal(args)
  if (badSize) return badSize
  const said = kind === 'note' ? noteSaid(args) : pictureSaid(args, view)
  if ('refusal' in said) return said

  // The test handed to freshId tells which ids the items of this sheet already hold.
  const id = freshId('item', view, (taken) => itemsOf(sheet).some((item) => item.id === taken))
  const size = { width: args.width ?? ITEM_SIZE.width, height: args.height ?? ITEM_SIZE.height }
  const { x, y } = args
  // Both coordinates have to be numbers to make a spot; otherwise one is searched for with the
  // size worked out above.
  const spot = typeof x === 'number' && typeof y === 'number' ? { x, y } : freeSpot(sheet, size, view)
  const place = { id, ...spot, ...size }
  return prepared(
    { type: 'poster.item.add', diagramId, item: { id, kind, ...said }, place },
    { diagramId, kind, ...place },
  )
}

/** Below the poster where it has no room left. */
function freeSpot(sheet: Diagram, size: typeof ITEM_SIZE, view: WriteView) {
  const { blocks, waiting, width, height, placed } = posterOf(sheet, view).layout
  // Blocks and waiting ones come from the layout, free items from the sheet's stored places; all
  // three can be in the way of the new item.
  const things = [...blocks, ...waiting, ...(sheet.itemPlaces?.values() ?? [])]
  // Beside a poster in the proportions of its paper, a thing would make the page wider than that.
  const page = { width: placed ? POSTER_WIDTH : width, height: Math.max(height, size.height) }
  // Things may reach below the poster's own height. With a height of 500 and the lowest thing
  // ending at 620, the new one starts POSTER_GAP below 620; without any things the height alone
  // counts.
  const taken = unionRects(things)
  const bottom = Math.max(height, taken ? taken.y + taken.height : 0)
  return freePlace(things, size, page) ?? { x: 0, y: bottom + POSTER_GAP }
}

function updateItem(args: CallArguments<'posterItem.update'>, view: WriteView): Prepared | AgentAnswer {
  const found = itemAsked(args, view)
  if ('refusal' in found) return found
  const { diagramId, item } = found
  const { text, image, alt } = args
  const isNote = item.kind === 'note'
  // Only a filled field of the other kind is refused. A null or empty one is let by and changes
  // nothing, since the check of what was said looks at the item's own fields.
  if (isNote && (image || alt)) return wrong(`${item.id} is a note: it has "text"`)
  if (!isNote && text) return wrong(`${item.id} is a picture: it has "image" and "alt"`)

  // Undefined means not mentioned, while null counts as said. So a null text on a note is refused,
  // and a call that mentions nothing ends in an empty patch.
  const says = isNote ? text !== undefined : image !== undefined || alt !== undefined
  // This may be a refusal even when nothing was said, which is why it is heeded only together with
  // says. A picture passes its item along, so that a new alt alone keeps the image.
  const said = isNote ? noteSaid(args) : pictureSaid({ image, alt }, view, item)
  if (says && 'refusal' in said) {
    return isNote ? wrong('a note says something: remove it with posterItem.remove') : said
  }
  // Only fields with a new value go into the patch. Sending the same text again gives an empty
  // patch and an empty changed list.
  const patch = Object.fromEntries(
    Object.entries(says ? said : {}).filter(([field, value]) => item[field as keyof PosterItem] !== value),
  )
  return prepared(
    { type: 'poster.item.update', diagramId, id: item.id, patch },
    { diagramId, id: item.id, changed: Object.keys(patch) },
  )
}

function removeItem(args: CallArguments<'posterItem.remove'>, view: WriteView): Prepared | AgentAnswer {
  const found = itemAsked(args, view)
  if ('refusal' in found) return found
  const { diagramId, item } = found
  return prepared(
    { type: 'poster.item.remove', diagramId, id: item.id },
    { diagramId, id: item.id, removed: true },
  )
}

/**
 * Takes the arguments of a removal, which an update shares. The id is looked up on the asked sheet
 * alone, so an item of another sheet is unknown here.
 */
function itemAsked(
  args: CallArguments<'posterItem.remove'>,
  view: WriteView,
): { readonly diagramId: string; readonly item: PosterItem } | AgentRefusal {
  const sheet = sheetAsked(args, view)
  if ('refusal' in sheet) return sheet
  const item = itemsOf(sheet).find(({ id }) => id === args.id)
  return item ? { diagramId: sheet.id, item } : refused('agent.unknownId', `item ${args.id}`)
}

function noteSaid({ text }: { readonly text?: string | null }): { readonly text: string } | AgentRefusal {
  // Blanks around the text are dropped, and a text of blanks alone is refused like a missing one.
  const words = text?.trim()
  return words ? { text: words } : wrong('a note says something: "text"')
}

interface PictureSaid {
  readonly image?: string | null | undefined
  readonly alt?: string | null | undefined
}

function pictureSaid(
  said: PictureSaid,
  { imageAddresses }: WriteView,
  held?: PosterItem,
): { readonly image: string; readonly alt: string } | AgentRefusal {
  // A missing alt keeps the held one, while null or blanks are refused, so an update cannot empty
  // it. A new picture has nothing held and must bring its own.
  const alt = said.alt === undefined ? held?.alt : said.alt?.trim()
  if (!alt) return wrong('a picture says in words what it shows: "alt"')
  // Unlike alt, a null image falls back to the held one.
  const image = said.image ?? held?.image ?? ''
  if (!CONTENT_ADDRESS.test(image)) return wrong('"image" is a content address from images.list (sha256:…)')
  // The image already held is accepted without looking it up, so changing the alt does not depend
  // on its address being among imageAddresses.
  return image === held?.image || imageAddresses.has(image)
    ? { image, alt }
    : refused('agent.unknownId', `image ${image}; upload it first with image.upload`)
}
