import { getViewportForBounds, useReactFlow, useReactFlowStoreApi } from '@xyflow/react'
import { useCallback, useEffect, useRef } from 'react'

import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { focusFieldWhenDrawn } from '#renderer/kit/propertyRows/focusFieldWhenDrawn.ts'
import { travelMs } from '#renderer/kit/zoom/travelMs.ts'
import { drawnIn } from '#renderer/model/findings/drawnIn.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { noteTravel } from '../canvas/zoom/boardTravel.ts'
import { type BoardSelection, selectConnection, selectElement } from '../edits/boardSelection.ts'
import type { FocusRequest } from './hostRequests.ts'

/** How near a card is shown that was asked for, and how much of the window stays around a large one. */
const NEAREST = 1.2
const AROUND = 0.4

interface FocusInputs {
  readonly request: FocusRequest | undefined
  onShown?: (() => void) | undefined
  select(selection: BoardSelection): void
  showView(id: string): void
}

/** Selects an element that was asked for and brings it into view, going to a board that shows it. */
export function useFocusElement(inputs: FocusInputs): void {
  const { request } = inputs
  const { model, activeDiagramId } = useScopeSession()
  const latest = useLatest(inputs)
  const travelTo = useTravel()
  const handled = useRef<number>(undefined)
  const asked = useRef<number>(undefined)

  useEffect(() => {
    if (!request || handled.current === request.nonce) return
    const { id, nonce, line, field, view, takesKeys } = request
    const goTo = (viewId: string) => {
      if (asked.current === nonce) return
      asked.current = nonce
      latest.current.showView(viewId)
    }
    if (view !== undefined && view !== activeDiagramId) return goTo(view)
    const shows = ({ members }: StoredDiagram) => members.some((member) => member.id === id)
    const { elements, diagrams } = model
    const active = diagrams.find((diagram) => diagram.id === activeDiagramId)

    if (active && shows(active)) {
      handled.current = nonce
      latest.current.onShown?.()
      latest.current.select(line === undefined ? selectElement(id) : selectConnection(line))
      if (field !== undefined) focusFieldWhenDrawn(field)
      travelTo(id, takesKeys)
      return
    }
    // Such a view has a page of its own, which brings the element into view.
    const isApplication = elements.some((element) => element.id === id && element.kind === 'application')
    const draws = (page: StoredDiagram) =>
      drawnIn({ elements, diagrams: [page] }, id) || (page.kind === 'technology' && isApplication)
    const other = diagrams.find(shows) ?? diagrams.find(draws)
    const isUp = active && (view === active.id || draws(active))
    if (other && !isUp) return goTo(other.id)
    handled.current = nonce
    if (other) latest.current.select(selectElement(id))
  }, [request, model, activeDiagramId, latest, travelTo])
}

/** Brings a card of the open board into view, where the keyboard may go on. */
function useTravel() {
  const { getNode, getNodesBounds, setViewport } = useReactFlow()
  const { optionsStore } = useReactFlowStoreApi()
  const frame = useRef(0)
  useEffect(() => {
    const gone = new AbortController()
    const stop = () => cancelAnimationFrame(frame.current)
    // Who goes on with the board has seen enough, or wants to see something else.
    const goesOn = ({ target }: Event) => target instanceof Element && target.closest('.bk-board') && stop()
    for (const act of ['pointerdown', 'wheel']) {
      window.addEventListener(act, goesOn, { capture: true, passive: true, signal: gone.signal })
    }
    return () => {
      stop()
      gone.abort()
    }
  }, [])

  return useCallback(
    (id: string, takesKeys = false) => {
      const travel = () => {
        // A board that is being opened is first shown whole, which would take the place of this.
        const isOpening = !document.querySelector('.bk-board:not([data-unframed])')
        if (isOpening) {
          frame.current = requestAnimationFrame(travel)
          return
        }
        const { domNode, minZoom } = optionsStore.getState()
        if (!domNode || !getNode(id)) return
        // At once: the library's own way to a card waits for others to be measured, and may come after a later wish.
        // It also hears late of the panel that has just opened for the card.
        const { clientWidth, clientHeight } = domNode
        const card = getNodesBounds([id])
        const near = getViewportForBounds(card, clientWidth, clientHeight, minZoom, NEAREST, AROUND)
        const travelled = setViewport(near, { duration: travelMs() })
        noteTravel(travelled)
        // Of a large board only what is in sight is drawn.
        if (takesKeys && !focusCard(id)) void travelled.then(nextPaint).then(() => focusCard(id))
      }
      cancelAnimationFrame(frame.current)
      frame.current = requestAnimationFrame(travel)
    },
    [getNode, getNodesBounds, setViewport, optionsStore],
  )
}

/** Answers whether it is drawn. */
function focusCard(id: string): boolean {
  const card = document.querySelector<HTMLElement>(`.react-flow__node[data-id="${CSS.escape(id)}"]`)
  card?.focus({ preventScroll: true })
  return card !== null
}
