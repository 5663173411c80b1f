import { type Rect, type Size, unionRects } from '#renderer/geometry/rectangles.ts'
import type { PosterItem, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { PosterBlock } from '#renderer/model/sheets/poster/firstLayout.ts'
import { type PosterLayout, posterPlaces, readingOrder } from '#renderer/model/sheets/poster/posterPlaces.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'

/** All that stands on a poster, with the room that it takes. */
export interface PosterPage extends Size {
  readonly layout: PosterLayout
  /** As it is read, so that the Tab key and a screen reader follow the picture. */
  readonly things: readonly PosterThing[]
}

interface PosterThing extends PosterBlock {
  /** Absent for a block. */
  readonly item?: PosterItem
}

export function posterPage(laidOut: LaidOutSheet, sheet: StoredDiagram): PosterPage {
  const layout = posterPlaces(laidOut, sheet)
  const { blocks, waiting, width, height } = layout
  const places = new Map(sheet.geometry?.items?.map((place) => [place.id, place]))
  const items = (sheet.poster?.items ?? []).flatMap((item): readonly PosterThing[] => {
    const place = places.get(item.id)
    return place ? [{ ...place, item }] : []
  })
  const things = [...blocks, ...waiting, ...items]
  const all: Rect = unionRects([{ x: 0, y: 0, width, height }, ...things])!
  return { width: all.x + all.width, height: all.y + all.height, layout, things: readingOrder(things) }
}
