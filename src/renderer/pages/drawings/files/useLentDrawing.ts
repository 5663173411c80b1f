import { useCallback } from 'react'

import { pictureFrame } from '#renderer/model/drawings/drawingBounds.ts'
import { svgFrame } from '#renderer/model/drawings/svgFrame.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { DrawingGiven } from '../drawingGiven.ts'
import { drawingPng } from './drawingPng.ts'
import { storedPicture } from './storedPicture.ts'

/** Lends agents the picture of a drawing, also while somebody draws on it. */
export function useLentDrawing({ view, scope, onHandle }: DrawingGiven): void {
  const { images } = useShell().repositories
  const { xml = '', picture: address } = view.drawing ?? {}
  const capture = useCallback<PageHandle['capture']>(
    async ({ maxPixels }) => {
      const svg = await storedPicture(images, scope, address)
      return drawingPng(svg, pictureFrame(xml, svgFrame(new TextDecoder().decode(svg))), maxPixels)
    },
    [images, scope, address, xml],
  )
  useLentPage(onHandle, { diagramId: view.id, capture })
}
