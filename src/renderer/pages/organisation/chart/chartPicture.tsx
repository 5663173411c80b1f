import { useCallback, useEffect } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { captureSheet } from '#renderer/kit/pictures/captureSheet.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { printPage } from '#renderer/kit/pictures/printPage.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

import type { ChartPageInputs } from './chartPageInputs.ts'

const EXPORT_PIXELS = 16_000_000

export type Capture = PageHandle['capture']

/** A picture of the whole tree, also of what is scrolled out of view; it prints like that too. */
export function useChartCapture(pane: HTMLElement | null): Capture {
  usePrintedWhole(
    () => pane,
    () => {
      const page = pane?.querySelector<HTMLElement>('.chart__page')
      if (!page) return undefined
      const size = { width: page.scrollWidth, height: page.scrollHeight }
      const { node, release } = printPage(page, size, paperNamed('A4'))
      node.style.setProperty('--canvas-zoom', getComputedStyle(page).getPropertyValue('--canvas-zoom'))
      return release
    },
  )
  return useCallback(
    async ({ maxPixels }) => {
      const page = pane?.querySelector<HTMLElement>('.chart__page')
      if (!pane || !page) throw new Error('ChartPage: the page is not on screen')
      return captureSheet(page, { maxPixels, background: getComputedStyle(pane).backgroundColor })
    },
    [pane],
  )
}

/** Lends agents the unit that is selected, and the way to a picture. */
export function useLentChart(
  { onHandle, view: { id } }: Pick<ChartPageInputs, 'onHandle' | 'view'>,
  selectedId: string | undefined,
  capture: Capture,
): void {
  useEffect(() => {
    onHandle({ diagramId: id, selectedId, capture })
    return () => onHandle(undefined)
  }, [onHandle, id, selectedId, capture])
}

interface ChartPictureProps {
  readonly name: string
  readonly capture: Capture
  readonly onClose: () => void
}

export function ChartPicture({ name, capture, onClose }: ChartPictureProps) {
  const { t } = useStrings()
  const { savePicture } = usePictureFiles()
  const save = async () => {
    const { png } = await capture({ maxPixels: EXPORT_PIXELS })
    await savePicture(`${name}.png`, png, 'chartExport')
  }
  return <PictureDialog name={name} about={t('chart.exportAbout')} onSave={save} onClose={onClose} />
}
