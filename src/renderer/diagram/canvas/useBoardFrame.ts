import { useReactFlow, useReactFlowStoreApi } from '@xyflow/react'
import { type RefObject, useEffect, useRef, useState } from 'react'

import { type Rect, type Size, unionRects } from '#renderer/geometry/rectangles.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { canvasRooms } from '#renderer/kit/zoom/canvasRooms.ts'
import { type BoardViewport, viewportOverRect } from '#renderer/kit/zoom/frameInRoom.ts'
import { useTextScale } from '#renderer/kit/zoom/useTextScale.ts'

import type { BoardNode } from '../items/boardItems.ts'
import { travelEnded } from './zoom/boardTravel.ts'

/** A pane that has no size yet is asked again at each frame. */
const SIZE_TRIES = 60
const LAYOUT_WAIT_MS = 5000

interface FramedBoard {
  readonly container: RefObject<HTMLElement | null>
  readonly nodes: readonly BoardNode[]
  /** Where the person left the board; then it is not framed at first. */
  readonly kept: BoardViewport | undefined
  /** Its first layout is still being worked out. */
  readonly awaiting: boolean
  /** The canvas is there. */
  readonly ready: boolean
  /** The sheet that the board is drawn on, if it has one. */
  readonly emptyFrame: Rect | undefined
  /** Changes with whatever gives the board another shape. */
  readonly drawnAs: string
}

/** Shows all of a board when it is opened, and again when what it draws takes another shape. */
export function useBoardFrame({ kept, awaiting, ready, drawnAs, ...board }: FramedBoard): {
  readonly framed: boolean
} {
  const [framed, setFramed] = useState(kept !== undefined)
  const frame = useFrame(board)
  const drawnKey = `${useTextScale()}|${drawnAs}`
  const framedAs = useRef(kept && drawnKey)

  useEffect(() => {
    if (framed || !awaiting) return undefined
    const waited = setTimeout(() => setFramed(true), LAYOUT_WAIT_MS)
    return () => clearTimeout(waited)
  }, [framed, awaiting])

  useEffect(() => {
    if (!ready || awaiting || framedAs.current === drawnKey) return undefined
    const isFirst = framedAs.current === undefined
    let next = 0
    const attempt = (tries: number) => {
      if (frame.current() || tries === 0) {
        framedAs.current = drawnKey
        setFramed(true)
      } else next = requestAnimationFrame(() => attempt(tries - 1))
    }
    // What is drawn anew has first to be measured.
    if (isFirst) attempt(SIZE_TRIES)
    else next = requestAnimationFrame(() => (next = requestAnimationFrame(() => attempt(0))))
    return () => cancelAnimationFrame(next)
  }, [ready, awaiting, drawnKey, frame])

  useFramedAnew(board.container, framed && kept === undefined, frame)
  return { framed }
}

/** What stands beside a board may still come and go while it is opened, and while a page lies over it. */
function useFramedAnew(container: FramedBoard['container'], isOurs: boolean, frame: Framing): void {
  const { getViewport } = useReactFlow()
  useEffect(() => {
    const board = container.current
    if (!isOurs || !board) return undefined
    let framed = getViewport()
    const touched = new AbortController()
    const frameAnew = () => {
      const { y, zoom } = getViewport()
      // Else it has gone on to a card that was asked for.
      if (touched.signal.aborted || y !== framed.y || zoom !== framed.zoom) return
      frame.current()
      framed = getViewport()
    }
    const letGo = watchSize([board], () => void travelEnded().then(frameAnew))
    const touch = () => {
      if (board.closest('[inert]')) return
      letGo()
      touched.abort()
    }
    for (const act of ['keydown', 'pointerdown', 'wheel']) {
      window.addEventListener(act, touch, { capture: true, signal: touched.signal })
    }
    return () => {
      letGo()
      touched.abort()
    }
  }, [container, isOurs, frame, getViewport])
}

type Framing = Readonly<RefObject<() => boolean>>

/** Frames the board as it is when called; answers whether the pane had a size. */
function useFrame({ container, nodes, emptyFrame }: Pick<FramedBoard, 'container' | 'emptyFrame' | 'nodes'>) {
  const { setViewport, getNodesBounds } = useReactFlow<BoardNode>()
  const { viewportStore } = useReactFlowStoreApi()
  const frame = useRef((): boolean => false)
  useEffect(() => {
    frame.current = () => {
      const pane = sizeOf(container.current, viewportStore.getState())
      if (pane.width <= 0 || pane.height <= 0) return false
      const cards = nodes.length > 0 ? getNodesBounds([...nodes]) : undefined
      const content = unionRects([cards, emptyFrame].filter((rect) => rect !== undefined))
      const rooms = container.current ? canvasRooms(container.current) : undefined
      const viewport = content && viewportOverRect(content, pane, rooms)
      if (viewport) void setViewport(viewport)
      return true
    }
  }, [container, nodes, emptyFrame, setViewport, getNodesBounds, viewportStore])
  return frame
}

function sizeOf(element: HTMLElement | null, kit: Size): Size {
  return {
    width: element?.clientWidth || kit.width,
    height: element?.clientHeight || kit.height,
  }
}
