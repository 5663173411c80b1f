import { useTheme } from '@mui/material/styles'
import { type RefObject, useState } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { BrowserDocumentGateway } from '#renderer/host/documentGateway.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { useOutOfSight } from '#renderer/kit/pictures/outOfSight.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Look } from '#shared/windowGrounds.ts'

import { wholeBoard } from '../canvas/useWholeBoard.ts'
import { boardBounds } from './boardBounds.ts'
import { exportDiagramPng } from './exportDiagramPng.ts'
import { type ExportSize, exportBitmapSize } from './exportSize.ts'
import { exportThemeFor, pictureInks } from './exportTheme.ts'
import {
  exportFooterHeight,
  pngFilename,
  type TitleBlockContext,
  titleBlockFor,
  type TitleBlockOptions,
} from './titleBlock.ts'
import { type ExportPreview, useExportPreview } from './useExportPreview.ts'

export interface ExportOptions extends TitleBlockOptions {
  readonly theme: Look
  readonly showLabels: boolean
}

/** What the host of an editor does with pictures. */
export interface PictureDoors {
  /** For whom boards are made that do not say it themselves. */
  readonly client?: string | undefined
  /** Without it the picture is downloaded. */
  savePicture?: ((name: string, png: Uint8Array, drawnInMs: number) => Promise<void>) | undefined
  onExportImagesMissing?: ((labels: readonly string[]) => void) | undefined
}

export interface ExportDialogGiven {
  readonly doors: PictureDoors
  /** Holds the canvas. */
  readonly container: RefObject<HTMLElement | null>
  /** The board shows the labels of its lines now. */
  readonly showEdgeLabels: boolean
  readonly titleBlock: Omit<TitleBlockContext, 'client' | 'language' | 't' | 'theme'>
  reportLayoutError(message: string, cause: unknown): void
}

export interface ExportDialogState extends ExportPreview {
  /** Absent while the dialog is closed. */
  readonly exportOptions: ExportOptions | undefined
  setExportOptions(options: ExportOptions): void
  readonly exporting: boolean
  readonly outOfSight: boolean
  readonly exportSize: ExportSize | undefined
  openExport(): void
  closeExport(): void
  confirmExport(): Promise<void>
}

const PREVIEW_LONG_EDGE = 1000

/** Asks how the open board is to look as a picture, shows it, and saves it. */
export function useExportDialog(given: ExportDialogGiven): ExportDialogState {
  const { t, language } = useStrings()
  const theme = useTheme()
  const { doors, container, showEdgeLabels, reportLayoutError } = given
  const { diagram, model } = given.titleBlock
  const [exportOptions, setExportOptions] = useState<ExportOptions>()
  const [bounds, setBounds] = useState<Rect>()
  const [exporting, setExporting] = useState(false)
  const outOfSight = useOutOfSight(exporting, {
    title: t('export.outOfSightTitle'),
    body: t('export.outOfSight'),
  })

  const exportTheme = exportThemeFor(theme, exportOptions?.theme, language)
  const { client } = doors
  const titleBlock =
    exportOptions &&
    titleBlockFor(exportOptions, { ...given.titleBlock, client, theme: exportTheme, t, language })

  const measured = (board: StoredDiagram, element: HTMLElement): Rect => {
    const now = boardBounds(element, board)
    setBounds(now)
    return now
  }
  const render = async (ratioOf?: (bounds: Rect) => number, overtaken?: () => boolean) => {
    const element = container.current
    if (!element || !diagram) return undefined
    await wholeBoard(element, overtaken)
    if (overtaken?.()) return undefined
    const drawn = measured(diagram, element)
    const { inks, ...ground } = pictureInks(exportTheme)
    return exportDiagramPng({
      container: element,
      bounds: drawn,
      pixelRatio: ratioOf?.(drawn),
      foot: titleBlock && { block: titleBlock, inks },
      ...ground,
      onImagesMissing: doors.onExportImagesMissing,
      ...(overtaken && { overtaken }),
    })
  }
  const fail = (cause: unknown) => reportLayoutError(t('error.export'), cause)
  const preview = useExportPreview({
    options: exportOptions,
    diagram,
    render: (overtaken) =>
      render(({ width, height }) => Math.min(1, PREVIEW_LONG_EDGE / Math.max(width, height)), overtaken),
    onFailure: fail,
  })

  function openExport() {
    if (!diagram || !container.current || exporting) return
    measured(diagram, container.current)
    setExportOptions({
      theme: theme.palette.mode,
      showLabels: showEdgeLabels,
      titleBlock: diagram.showTitleBlock !== false,
      legend: true,
      lineList: false,
    })
  }

  async function confirmExport() {
    if (!exportOptions || !diagram || exporting) return
    const name = pngFilename(client || model.name, diagram.name)
    setExporting(true)
    try {
      await nextPaint()
      const began = performance.now()
      const picture = await render()
      if (!picture) return
      const drawnInMs = Math.round(performance.now() - began)
      await save(name, new Uint8Array(await picture.arrayBuffer()), drawnInMs)
      setExportOptions(undefined)
    } catch (cause) {
      fail(cause)
    } finally {
      setExporting(false)
    }
  }

  const save: NonNullable<PictureDoors['savePicture']> =
    doors.savePicture ??
    (async (name, bytes) => {
      await new BrowserDocumentGateway().save({ name, mediaType: 'image/png', bytes })
    })

  return {
    exportOptions,
    setExportOptions,
    exporting,
    outOfSight,
    exportSize:
      exportOptions && bounds ? exportBitmapSize(bounds, exportFooterHeight(titleBlock)) : undefined,
    ...preview,
    openExport,
    closeExport: () => setExportOptions(undefined),
    confirmExport,
  }
}
