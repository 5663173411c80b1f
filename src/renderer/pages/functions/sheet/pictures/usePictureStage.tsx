import { type CSSProperties, type ReactNode, useCallback, useRef, useState } from 'react'

import { captureSheet, type PagePicture } from '#renderer/kit/pictures/captureSheet.ts'
import { coloursOf, tokenVariables } from '#renderer/kit/theme/tokenVariables.ts'
import type { Look } from '#shared/windowGrounds.ts'

/** How a page is laid out for its picture. */
export interface PictureLayout {
  /** In pixels; absent for the width that it needs. */
  readonly width?: number | undefined
  /** Absent for the one that is up. */
  readonly look?: Look | undefined
}

interface Asked<Layout> {
  readonly layout: Layout
  readonly drawn: () => void
}

/** Pictures a copy of a page out of sight, so that nobody's work is touched. */
export function usePictureStage<Layout extends PictureLayout>(
  draw: (layout: Layout, onDrawn: () => void) => ReactNode,
  /** What is answered to whoever asks for a picture of a page that is not shown. */
  offScreen: string,
) {
  const [asked, ask] = useState<Asked<Layout>>()
  const stage = useRef<HTMLDivElement>(null)
  const picture = useCallback(
    (maxPixels: number, layout: Layout): Promise<PagePicture> => {
      const page = stage.current
      if (!page) throw new Error(offScreen)
      const { look } = layout
      return captureSheet(page, {
        maxPixels,
        background: look ? coloursOf(look).ground : getComputedStyle(page).getPropertyValue('--ground'),
        async prepare() {
          await new Promise<void>((drawn) => ask({ layout, drawn }))
          return () => ask(undefined)
        },
      })
    },
    [offScreen],
  )
  const { width, look } = asked?.layout ?? {}
  return {
    picture,
    /** To be drawn on the page. */
    stage: (
      <div className="sheet-picture" aria-hidden inert>
        <div
          ref={stage}
          data-pictured=""
          style={{ width, ...(look && (tokenVariables(look) as CSSProperties)) }}
        >
          {asked && draw(asked.layout, asked.drawn)}
        </div>
      </div>
    ),
  }
}
