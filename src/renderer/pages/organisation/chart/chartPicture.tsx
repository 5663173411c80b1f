import './chartPicture.css'
import { type ReactNode, type RefObject, useCallback, useMemo, useRef, useState } from 'react'
import { flushSync } from 'react-dom'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { captureSheet } from '#renderer/kit/pictures/captureSheet.ts'
import { PictureDialog } from '#renderer/kit/pictures/PictureDialog.tsx'
import { printPage } from '#renderer/kit/pictures/printPage.ts'
import { useAsOf } from '#renderer/kit/pictures/useAsOf.ts'
import { usePrintedWhole } from '#renderer/kit/pictures/usePrintedWhole.ts'
import type { ChartLine } from '#renderer/model/organisation/chartLines.ts'
import { paperNamed } from '#renderer/model/sheets/paperSizes.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { PersonNamesProvider, usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { ChartDrawingContext, ChartStandContext, useChartDrawing, useChartStand } from './chartDrawing.ts'
import { ChartConnectors } from './connectors/ChartConnectors.tsx'
import { ChartLines } from './lines/ChartLines.tsx'

const EXPORT_PIXELS = 16_000_000

type Capture = PageHandle['capture']

interface StillPage {
  readonly page: RefObject<HTMLDivElement | null>
  /** It is drawn only while it is pictured. */
  readonly isDrawn: boolean
}

/** A picture of the whole tree, whatever part of it is on the screen and from how far; it prints like that too. */
export function useChartCapture(pane: HTMLElement | null): {
  readonly capture: Capture
  readonly still: StillPage
} {
  const page = useRef<HTMLDivElement>(null)
  const [pictures, setPictures] = useState(0)
  const draw = useCallback(() => {
    flushSync(() => setPictures((count) => count + 1))
    return () => setPictures((count) => count - 1)
  }, [])
  usePrintedWhole(
    () => pane,
    () => {
      const drawn = page.current
      if (!drawn) return undefined
      const end = draw()
      const { release } = printPage(
        drawn,
        { width: drawn.scrollWidth, height: drawn.scrollHeight },
        paperNamed('A4'),
      )
      end()
      return release
    },
  )
  const capture = useCallback<Capture>(
    async ({ maxPixels }) => {
      if (!pane || !page.current) throw new Error('ChartPage: the page is not on screen')
      const background = getComputedStyle(pane).backgroundColor
      return captureSheet(page.current, { maxPixels, background, prepare: async () => draw() })
    },
    [pane, draw],
  )
  return { capture, still: { page, isDrawn: pictures > 0 } }
}

interface ChartStillProps extends StillPage {
  /** The name of the view. */
  readonly name: string
  readonly lines: readonly ChartLine[]
  /** The tree of boxes. */
  readonly children: ReactNode
}

/** The chart out of sight, at the size at which everything is read, and without what only edits or greets. */
export function ChartStill({ page, isDrawn, name, lines, children }: ChartStillProps) {
  const drawing = useChartDrawing()
  const asOf = useAsOf(name, drawing.day, drawing.today)
  const { chosenId, folded } = useChartStand()
  const [stage, setStage] = useState<HTMLElement | null>(null)
  const read = useMemo(() => ({ ...drawing, mayStaff: () => false, mayArrange: false }), [drawing])
  const stand = useMemo(() => ({ chosenId, folded, above: new Set<string>() }), [chosenId, folded])
  const names = usePersonNames()
  /** On paper and in a picture "you" would be whoever reads it. */
  const named = useMemo(() => ({ ...names, isMe: () => false }), [names])
  return (
    <div className="chart__beyond" inert>
      <div ref={page} className="chart__still" data-distance="middle" data-pictured="" {...asOf}>
        {isDrawn && (
          <ChartDrawingContext value={read}>
            <ChartStandContext value={stand}>
              <PersonNamesProvider names={named}>
                <div ref={setStage} className="chart__stage" data-people={drawing.people}>
                  <ChartConnectors stage={stage} />
                  {children}
                  <ChartLines stage={stage} lines={lines} />
                </div>
              </PersonNamesProvider>
            </ChartStandContext>
          </ChartDrawingContext>
        )}
      </div>
    </div>
  )
}

interface ChartPictureProps {
  readonly name: string
  readonly capture: Capture
  readonly onClose: () => void
}

export function ChartPicture({ name, capture, onClose }: ChartPictureProps) {
  const { t } = useStrings()
  const { savePicture } = usePictureFiles()
  const { diagnostics } = useShell()
  const save = async () => {
    const { png } = await capture({ maxPixels: EXPORT_PIXELS }).catch((cause: unknown) => {
      const message = 'the chart could not be drawn as a picture'
      diagnostics.report({ level: 'error', where: 'chartExport', message, cause })
      throw cause
    })
    await savePicture(`${name}.png`, png, 'chartExport')
  }
  return <PictureDialog name={name} about={t('chart.exportAbout')} onSave={save} onClose={onClose} />
}
