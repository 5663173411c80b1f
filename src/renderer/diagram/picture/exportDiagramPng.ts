import { type Rect, unionRects } from '#renderer/geometry/rectangles.ts'
import { pageSurface, pngOf } from '#renderer/kit/pictures/pageSurface.ts'
import { renderTurn } from '#renderer/kit/pictures/renderTurn.ts'

import { boardAtFullSize, isEditorChrome } from './boardAtFullSize.ts'
import { EMPTY_BOARD } from './boardBounds.ts'
import { drawTitleBlock, type TitleBlockInks } from './drawTitleBlock.ts'
import { exportPixelRatio, paddedSize, PICTURE_PADDING } from './exportSize.ts'
import { cardPlaces } from './labelsAtFullSize.ts'
import { exportFooterHeight, type TitleBlock } from './titleBlock.ts'

export interface PictureOfBoard {
  /** The element that holds the canvas. */
  readonly container: HTMLElement
  /** In pixels of the board; absent is all that it draws. */
  readonly bounds?: Rect | undefined
  readonly padding?: number | undefined
  readonly background: string
  /** The styles that the picture has in place of the window's; the board on screen keeps its own. */
  readonly look?: Readonly<Record<string, string>>
  readonly pixelRatio?: number | undefined
  readonly foot?: { readonly block: TitleBlock; readonly inks: TitleBlockInks } | undefined
  /** Told which images the picture lacks. */
  readonly onImagesMissing?: ((labels: readonly string[]) => void) | undefined
  /** Nobody waits for the picture any more. */
  readonly overtaken?: () => boolean
}

/** A board as it is drawn, with its title block; nothing when the picture was overtaken. */
export function exportDiagramPng(asked: PictureOfBoard): Promise<Blob | undefined> {
  return renderTurn(() => picture(asked), asked.overtaken)
}

async function picture(asked: PictureOfBoard): Promise<Blob> {
  const { foot } = asked
  const layer = viewportLayer(asked.container)
  if (!layer) throw new Error('exportDiagramPng: no viewport inside the container')

  const { padding = PICTURE_PADDING, bounds = unionRects(cardPlaces(layer)) ?? EMPTY_BOARD } = asked
  const size = paddedSize(bounds, padding, exportFooterHeight(foot?.block))
  const pixelRatio = exportPixelRatio(size.width, size.height, asked.pixelRatio)
  const board = boardAtFullSize(layer)
  const [left, top] = [padding - bounds.x, padding - bounds.y]
  const { surface, missing } = await pageSurface(layer, {
    ...size,
    background: asked.background,
    pixelRatio,
    style: {
      width: `${size.width}px`,
      height: `${size.height}px`,
      transform: `translate(${left}px, ${top}px)`,
    },
    shows: (part) => !isEditorChrome(part),
    dress(copy, element) {
      board.dress(copy, element)
      if (element !== asked.container) return
      for (const [name, value] of Object.entries(asked.look ?? {})) copy.style.setProperty(name, value)
    },
    places: new Map(
      Array.from(board.places, ([part, place]) => [part, { ...place, x: place.x + left, y: place.y + top }]),
    ),
  })
  if (missing.length > 0) asked.onImagesMissing?.(missing)
  if (foot) drawTitleBlock(surface, foot.block, foot.inks, pixelRatio)
  const png = await pngOf(surface)
  if (!png) throw new Error('exportDiagramPng: canvas serialisation failed')
  return png
}

function viewportLayer(container: HTMLElement): HTMLElement | null {
  const layer = '.react-flow__viewport'
  return container.matches(layer) ? container : container.querySelector<HTMLElement>(layer)
}
