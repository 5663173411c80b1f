import { type CSSProperties, useEffect, useLayoutEffect, useRef } from 'react'

import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import {
  AREA_COLUMN,
  chosenSpan,
  fitSpans,
  packAreas,
  sheetColumns,
  spanOf,
} from '#renderer/model/sheets/areaColumns.ts'
import { paperHeight, paperOfWidth, sheetPaper } from '#renderer/model/sheets/paperSizes.ts'
import type { SheetArea } from '#renderer/model/sheets/readSheet.ts'

import { AreaBlock } from '../names/AreaBlock.tsx'
import { JourneyGrid } from '../names/JourneyGrid.tsx'
import { RAIL_WIDTH, SheetRail } from '../names/SheetRail.tsx'
import { UnmappedBand } from '../names/UnmappedBand.tsx'
import { SheetKey } from '../SheetKey.tsx'
import { SheetContext, type SheetParts, useSheetParts } from '../sheetParts.ts'

/** What a page leaves free around the names, in pixels. */
const MARGINS = { across: 32, down: 160 } as const
const NONE: ReadonlySet<string> = new Set()
const ignore = () => {}

interface PictureLayoutProps {
  /** Of the paper, in pixels; without one the names flow as on the screen. */
  readonly width: number | undefined
  readonly onDrawn: () => void
}

/** The names of a sheet as they are pictured: all of them, and nothing to press. */
export function PictureLayout({ width, onDrawn }: PictureLayoutProps) {
  const parts = useSheetParts()
  const { laidOut, sheet } = parts
  const { areas, journey } = laidOut
  useEffect(() => void nextPaint().then(onDrawn), [onDrawn])
  return (
    <SheetContext value={asPictured(parts)}>
      {journey && <JourneyGrid journey={journey} onNewLane={ignore} />}
      <div className="sheet-work">
        {sheet.showActors !== false && <SheetRail width={RAIL_WIDTH.default} />}
        <div className="sheet-body">
          {width === undefined ? (
            <div className="sheet-areas" style={{ columns: sheet.columns }}>
              {areas.map((area) => (
                <AreaBlock key={area.element.id} area={area} />
              ))}
            </div>
          ) : (
            <PackedAreas width={width} />
          )}
          <UnmappedBand />
        </div>
      </div>
      <SheetKey onUnmapped={ignore} />
    </SheetContext>
  )
}

function asPictured(parts: SheetParts): SheetParts {
  const { finder, selection } = parts
  return {
    ...parts,
    author: undefined,
    writable: false,
    only: undefined,
    locatedId: undefined,
    finder: { ...finder, lit: undefined },
    selection: { ...selection, selectedId: undefined, folded: NONE, journeyOpen: true },
  }
}

/** Each area as high up as there is room, in the columns of the paper. */
function PackedAreas({ width }: { readonly width: number }) {
  const { laidOut, sheet } = useSheetParts()
  const { areas } = laidOut
  const box = useRef<HTMLDivElement>(null)
  const columns = sheetColumns(sheet, width - MARGINS.across)
  const paper = paperOfWidth(width) ?? sheetPaper(sheet)
  const contents = areas.map((area) => contentOf(area, chosenSpan(sheet.areaSpans, area.element.id)))
  const fitted = paper && fitSpans(contents, columns, Math.max(0, paperHeight(paper) - MARGINS.down))
  const spans = areas.map(({ element: { id } }) => fitted?.get(id) ?? spanOf(sheet, id, columns))

  // Their heights are known only once they are drawn, and nothing of them changes any more.
  useLayoutEffect(() => {
    const blocks = [...box.current!.children] as HTMLElement[]
    const cards = blocks.map((block, at) => ({
      id: String(at),
      span: spans[at]!,
      height: block.offsetHeight,
    }))
    const { placed, height } = packAreas(cards, columns)
    placed.forEach(({ column, top }, at) => {
      blocks[at]!.style.insetInlineStart = `calc(${column} * ${COLUMN_STEP} / ${columns})`
      blocks[at]!.style.top = `${top}px`
    })
    box.current!.style.height = `${height}px`
  })
  return (
    <div ref={box} className="sheet-packed">
      {areas.map((area, at) => (
        <div key={area.element.id} style={spanWidth(spans[at]!, columns)}>
          <AreaBlock area={area} />
        </div>
      ))}
    </div>
  )
}

/** A column with the gap after it, times the columns. */
const COLUMN_STEP = `(100% + ${AREA_COLUMN.gap}px)`

function spanWidth(span: number, columns: number): CSSProperties {
  const width = `calc(${span} * ${COLUMN_STEP} / ${columns} - ${AREA_COLUMN.gap}px)`
  return { width, '--span': span } as CSSProperties
}

function contentOf({ element, groupings, capabilities }: SheetArea, fixed: number | undefined) {
  return {
    id: element.id,
    groupings: groupings.map((grouping) => grouping.capabilities.length),
    loose: capabilities.length,
    fixed,
  }
}
