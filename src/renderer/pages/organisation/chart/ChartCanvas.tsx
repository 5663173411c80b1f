import {
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { CanvasDock } from '#renderer/kit/zoom/CanvasDock.tsx'
import { fitFloorAt } from '#renderer/kit/zoom/frameInRoom.ts'
import { useCanvasZoom } from '#renderer/kit/zoom/useCanvasZoom.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'
import { ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'
import type { ChartLine } from '#renderer/model/organisation/chartLines.ts'

import { type ChartStand, useChartDrawing, useChartStand } from './chartDrawing.ts'
import { ChartConnectors } from './connectors/ChartConnectors.tsx'
import { boxesOn } from './connectors/measuredBoxes.ts'
import { LinesLegend, MoveLegend } from './lines/ChartLegends.tsx'
import { ChartLines } from './lines/ChartLines.tsx'
import { type ChartCamera, chartCamera } from './zoom/chartCamera.ts'

interface ChartCanvasProps {
  /** Hears the element that scrolls. */
  readonly onPane: (pane: HTMLElement | null) => void
  /** The tree of boxes. */
  readonly children: ReactNode
  /** The end of the zoom dock. */
  readonly summary: ReactNode
  readonly lines: readonly ChartLine[]
  /** The unit whose branch is shown alone. */
  readonly focusedId: string | undefined
  /** Another set for each choice of levels. */
  readonly levelled: ReadonlySet<string> | undefined
  /** A press beside all boxes. */
  onLetGo(): void
}

/** The chart in its scrolling pane, with what floats over it. */
export function ChartCanvas(canvas: ChartCanvasProps) {
  const { onPane, children, summary, lines, focusedId, levelled, onLetGo } = canvas
  const [stage, setStage] = useState<HTMLElement | null>(null)
  const { people } = useChartDrawing()
  const { moving } = useChartStand()
  const { zoom, camera, takePane } = useCamera(onPane)
  const { target } = camera
  usePickedInSight(stage)
  useHeldInPlace(camera, stage)
  useShownFromTop(camera, stage, focusedId, levelled)
  return (
    <div className="chart__work">
      <div
        ref={takePane}
        className="chart__pane"
        onClick={({ target: pressed }) => {
          // What can be done with a unit stands beside its box.
          if (!(pressed as Element).closest('.chart__box, button')) onLetGo()
        }}
      >
        <div className="chart__sheet">
          <div className="chart__page">
            <div
              ref={setStage}
              className="chart__stage"
              data-people={people}
              onClickCapture={({ target: pressed }) => camera.keep(boxAround(pressed))}
            >
              <ChartConnectors stage={stage} />
              {children}
              <ChartLines stage={stage} lines={lines} />
            </div>
          </div>
        </div>
      </div>
      <div className="chart__floats">
        <CanvasDock
          corner={false}
          zoom={zoom}
          fitFloor={fitFloorAt(useTextScale())}
          onZoomIn={() => target.go('in')}
          onZoomOut={() => target.go('out')}
          onFit={() => target.go('fit')}
          onHome={() => target.go('home')}
          extra={summary}
        />
        {moving ? <MoveLegend /> : <LinesLegend />}
      </div>
    </div>
  )
}

function useCamera(onPane: ChartCanvasProps['onPane']) {
  const [zoom, setZoom] = useState(ZOOM_HOME)
  const [camera] = useState<ChartCamera>(() => chartCamera(setZoom))
  const hearZoom = useCanvasZoom(camera.target, { plainKeys: false })
  const takePane = useCallback(
    (pane: HTMLElement | null) => {
      if (!pane) return undefined
      const letGo = camera.attach(pane)
      hearZoom(pane)
      onPane(pane)
      return () => {
        letGo()
        hearZoom(null)
        onPane(null)
      }
    },
    [camera, hearZoom, onPane],
  )
  const scale = useTextScale()
  useEffect(() => camera.followText(scale), [camera, scale])

  const { folded } = useChartStand()
  useLayoutEffect(() => camera.refold(), [camera, folded])
  return { zoom, camera, takePane }
}

function boxAround(pressed: EventTarget): Element | null {
  return pressed instanceof Element ? pressed.closest('.chart__box') : null
}

/** A panel that opens beside the chart may cover the very box that it is about. */
function usePickedInSight(stage: HTMLElement | null): void {
  const { pickedId, chosenId } = useChartStand()
  useEffect(() => {
    const pane = stage?.closest('.chart__pane')
    if (!stage || !pane || (pickedId ?? chosenId) === undefined) return undefined
    return watchSize([pane], () => bringIntoSight(stage, { pickedId, chosenId }))
  }, [stage, pickedId, chosenId])
}

function useHeldInPlace(camera: ChartCamera, stage: HTMLElement | null): void {
  const { pickedId, chosenId } = useChartStand()
  useEffect(
    () => camera.hold(stage ? boxOf(stage, { pickedId, chosenId }) : undefined),
    [camera, stage, pickedId, chosenId],
  )
}

/** Another branch is another drawing, of which the old place would show any part; so are other levels. */
function useShownFromTop(
  camera: ChartCamera,
  stage: HTMLElement | null,
  focusedId: string | undefined,
  levelled: ReadonlySet<string> | undefined,
): void {
  const stand = useChartStand()
  const shown = useRef({ focusedId, levelled })
  const show = useEffectEvent(() => {
    if (shown.current.focusedId === focusedId && shown.current.levelled === levelled) return
    shown.current = { focusedId, levelled }
    camera.showFromTop()
    if (stage) bringIntoSight(stage, stand)
  })
  useLayoutEffect(() => show(), [focusedId, levelled])
}

type Looked = Pick<ChartStand, 'chosenId' | 'pickedId'>

function bringIntoSight(stage: HTMLElement, looked: Looked): void {
  boxOf(stage, looked)?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
}

/** The unit that is picked, or the one in which somebody is chosen. */
function boxOf(stage: HTMLElement, { pickedId, chosenId }: Looked): Element | undefined {
  const holders = stage.querySelectorAll<HTMLElement>('.chart__holder')
  const chosen = Array.from(holders).find(({ dataset }) => dataset['assignment'] === chosenId)
  return pickedId === undefined ? (chosen?.closest('.chart__box') ?? undefined) : boxesOn(stage).get(pickedId)
}
