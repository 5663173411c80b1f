import type { PagePicture } from '#renderer/kit/pictures/captureSheet.ts'

/** What the page of a view lends to agents while it is up. */
export interface PageHandle {
  readonly diagramId: string
  readonly selectedId?: string | undefined
  /** As the person looks at it, where that is not as it is kept. */
  readonly colourBy?: string | undefined
  /** A picture of all that the view shows, laid out at a width in pixels or for its own paper. */
  capture(size: { readonly maxPixels: number; readonly width?: number }): Promise<PagePicture>
}
