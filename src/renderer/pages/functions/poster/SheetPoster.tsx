import './sheetPoster.css'
import { type CSSProperties, type ReactNode, type Ref, useLayoutEffect, useMemo, useRef } from 'react'

import { chordHeld } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { POSTER_TILES, tileOf } from '#renderer/model/sheets/poster/posterSizes.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'

import { useUnitMenu } from '../answers/useUnitMenu.tsx'
import { isNamedLens } from '../lenses/lensValue.ts'
import { nextByArrow } from './arrowWalk.ts'
import { usePosterCamera } from './camera/usePosterCamera.ts'
import { PosterDrawingContext } from './drawingContext.ts'
import { usePosterGestures } from './gestures/usePosterGestures.ts'
import { PosterBlocks } from './PosterBlocks.tsx'
import { PosterDock } from './PosterDock.tsx'
import { ADD_MARK, firstMarked, markedAround } from './posterMarks.ts'
import { posterPage } from './posterPage.ts'
import type { PosterDesign, PosterDrawing, PosterHandle, SheetReading } from './posterTypes.ts'
import { markTiles, type PosterMarks } from './tileMarks.ts'
import { usePan } from './usePan.ts'
import { usePosterHandle } from './usePosterHandle.ts'

interface SheetPosterProps extends PosterMarks {
  readonly sheet: StoredDiagram
  readonly laidOut: LaidOutSheet
  readonly reading: SheetReading
  /** Only while the poster is designed; the same record until something in it changes. */
  readonly design?: PosterDesign | undefined
  readonly onSelect: (id: string | undefined) => void
  /** Stands in the strip below, after the zoom. */
  readonly strip?: ReactNode
  readonly dockExtra?: ReactNode
  readonly ref?: Ref<PosterHandle>
}

/** A sheet as a poster for the wall: drawn once at its own size, and looked at from near or far. */
export function SheetPoster({
  sheet,
  laidOut,
  reading,
  design,
  onSelect,
  strip,
  dockExtra,
  ref,
  ...marks
}: SheetPosterProps) {
  const { t } = useStrings()
  const page = useMemo(() => posterPage(laidOut, sheet), [laidOut, sheet])
  const drawing = useMemo(() => drawingOf(sheet, reading, design), [sheet, reading, design])
  const pane = useRef<HTMLElement>(null)
  const stage = useRef<HTMLDivElement>(null)
  const camera = usePosterCamera({ pane, stage, page, viewId: sheet.id })
  const { said, say } = usePosterHandle(ref, { pane, stage, camera, size: page })
  const pan = usePan(pane, camera)
  const hand = usePosterGestures({ stage, camera, sheet, laidOut, page, design, say, t })
  const unitMenu = useUnitMenu(reading.who)
  /** The click that ends a drag is no press. */
  const dragged = useRef(false)

  const isDesigned = design !== undefined
  useLayoutEffect(() => camera.besideMoved(), [camera, isDesigned])
  useLayoutEffect(() => markTiles(stage.current!, marks))
  const { selectedId } = marks
  useLayoutEffect(() => {
    const selected = selectedId && firstMarked(stage.current!, 'data-element-id', selectedId)
    if (selected) camera.uncover(selected)
  }, [camera, selectedId])

  const press = (pressed: Element, isAdding: boolean) => {
    if (dragged.current || pressed.closest(`[${ADD_MARK}]`)) return
    const label = markedAround(pressed, 'data-tile-label')
    if (label && unitMenu.follow(label.id, label.node)) return
    const id = markedAround(pressed, 'data-element-id')?.id
    if (!design?.onPress(id, isAdding)) onSelect(id)
  }
  const walk = (focused: Element, key: string) => {
    const next = nextByArrow(stage.current!, focused, key)
    next?.focus({ preventScroll: true })
    if (next) camera.follow(next)
    return next !== undefined
  }

  const { lens, tile } = drawing
  const { minWidth, height } = POSTER_TILES[tile]
  return (
    <div className="poster-room">
      <section
        ref={pane}
        className="poster-pane"
        tabIndex={-1}
        aria-label={t('sheet.reading.poster')}
        data-guide="sheet.poster"
        data-posture={design ? 'design' : 'read'}
        onPointerDown={(event) => {
          dragged.current = false
          if (!hand.press(event)) pan.press(event)
        }}
        onPointerMove={(event) => {
          // It was let go outside of the pane, which did not hear of that.
          if (event.buttons === 0) {
            hand.cancel()
            pan.end(event)
          }
          hand.move(event)
          pan.move(event)
        }}
        onPointerUp={(event) => {
          const [isPanned, isDragged] = [pan.end(event), hand.end()]
          dragged.current = isPanned || isDragged
        }}
        onPointerCancel={(event) => {
          hand.cancel()
          pan.end(event)
        }}
        onClick={(click) => press(click.target as Element, click.shiftKey || chordHeld(click))}
        onKeyDown={(event) => {
          dragged.current = false
          if (!hand.key(event) && walk(event.target as Element, event.key)) event.preventDefault()
        }}
        onBlur={hand.leave}
      >
        <div
          ref={stage}
          className="poster"
          data-lens={!lens || isNamedLens(lens) ? lens : 'aspect'}
          data-tile={tile}
          style={
            {
              width: page.width,
              height: page.height,
              '--tile-width': `${minWidth}px`,
              '--tile-height': `${height}px`,
            } as CSSProperties
          }
        >
          <PosterDrawingContext value={drawing}>
            <PosterBlocks laidOut={laidOut} page={page} spans={sheet.areaSpans} />
          </PosterDrawingContext>
        </div>
        <p className="poster-said" role="status">
          {said}
        </p>
      </section>
      <footer className="poster-strip">
        <PosterDock camera={camera} extra={dockExtra} />
        {strip}
      </footer>
      {unitMenu.menu}
    </div>
  )
}

function drawingOf(sheet: StoredDiagram, reading: SheetReading, design?: PosterDesign): PosterDrawing {
  return {
    ...reading,
    tile: tileOf(sheet),
    cells: new Map(sheet.geometry?.cells?.map((cell) => [cell.id, cell])),
    labels: new Set(sheet.labels),
    ...(design && { design }),
  }
}
