import type { Rect } from '#renderer/geometry/rectangles.ts'
import type { StepFields } from '#renderer/model/commands/command.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'

/** What an agent may ask of the view on screen. */
export interface RendererOperations {
  /** Puts a view on screen, and waits until it is drawn. */
  show(diagramId: string): Promise<void>
  /** The layout of the board on screen, as one step. */
  tidy(meta: LayoutWanted): Promise<void>
  route(meta: LayoutWanted): Promise<void>
  /** A piece of a board, as PNG. */
  capture(piece: Captured): Promise<Uint8Array>
  /** The whole of a view that is laid out as it is read. */
  sheet(diagramId: string, size: PictureWanted): Promise<PagePicture>
  /** Selects an element on a view that shows it, and brings it into view. */
  focus(elementId: string, diagramId: string): void
  selected(): string | undefined
  /** The board as it stands on screen, with what is not stored yet; nothing when another view is up. */
  drawn(diagramId: string): Diagram | undefined
  colourBy(diagramId: string): string | undefined
}

interface LayoutWanted extends StepFields {
  /** Once it is aborted, the layout is not written any more. */
  readonly signal?: AbortSignal
}

interface Captured {
  /** Refused when the person has moved on to another view. */
  readonly diagramId: string
  readonly bounds: Rect
  readonly pixelRatio: number
  readonly padding: number
}

interface PictureWanted {
  readonly maxPixels: number
  /** Of the page, in CSS pixels, where it can be laid out anew. */
  readonly width?: number
}

interface PagePicture {
  readonly png: Uint8Array
  readonly width: number
  readonly height: number
  readonly pixelRatio: number
}

/** Why the view on screen could not do what was asked. */
export class RendererRefused extends Error {
  override readonly name = 'RendererRefused'
  readonly reason: 'busy' | 'cancelled' | 'gone' | 'hidden' | 'tooLarge'
  /** Of a layout that is too large: how many boxes there are, and how many there may be. */
  readonly size: { readonly count: number; readonly limit: number } | undefined

  constructor(reason: RendererRefused['reason'], size?: RendererRefused['size']) {
    super(reason)
    this.reason = reason
    this.size = size
  }
}
