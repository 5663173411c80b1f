import { type FinalConnectionState, type HandleType, useReactFlow } from '@xyflow/react'
import { type RefObject, useEffect, useRef } from 'react'

import { type Point, rectContains } from '#renderer/geometry/rectangles.ts'
import { sideFromHandleId } from '#renderer/geometry/sides.ts'
import { given } from '#shared/given.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardEdge } from '../items/boardItems.ts'
import { cardAt, pointerAt } from './cardAtPointer.ts'
import { type Drop, droppedOn, land } from './connecting.ts'
import { hearEscape } from './hearEscape.ts'

/** Drawing lines from card to card, and leading an end of one to another card. */
export function useConnecting(
  container: RefObject<HTMLElement | null>,
  askAdd: (screen: Point, connectFrom: string) => void,
) {
  const editor = useEditor()
  const { model, actions } = editor.state
  const { diagram } = editor
  const { getNodesBounds, screenToFlowPosition } = useReactFlow()
  const altRef = useAltHeld(container)
  /** The end of a line that is being led elsewhere. */
  const end = useRef<'source' | 'target'>(undefined)
  const letGo = (event: MouseEvent | TouchEvent, state: FinalConnectionState) => {
    const screen = pointerAt(event)
    const drop = screen && droppedOn(state, { screen, card: cardAt(screen), withAlt: altRef.current })
    // Only now: until then no line and no label takes the pointer from the card beneath.
    container.current?.removeAttribute('data-connecting')
    return { screen, drop }
  }
  /** The boundary of an application lets presses through, to what lies in it. */
  const droppedInside = (screen: Point): Drop | undefined => {
    const subject = diagram.kind === 'container' ? diagram.applicationElementId : undefined
    const isInside = subject && rectContains(getNodesBounds([subject]), screenToFlowPosition(screen))
    return isInside ? { cardId: subject } : undefined
  }
  const led = useLedLine(container)
  const startWith = (event: object) => {
    led.start()
    if ('altKey' in event) altRef.current = event.altKey === true
  }

  return {
    onConnectStart(event: MouseEvent | TouchEvent) {
      startWith(event)
      container.current?.setAttribute('data-connecting', 'true')
    },
    onConnectEnd(event: MouseEvent | TouchEvent, state: FinalConnectionState) {
      if (end.current) return
      const { screen, drop } = letGo(event, state)
      const { fromNode } = state
      if (!led.end() || !fromNode || !screen) return
      if (!drop) return askAdd(screen, fromNode.id)
      const sourceSide = altRef.current ? sideFromHandleId(state.fromHandle.id) : undefined
      actions.connect(fromNode.id, drop.cardId, given({ sourceSide, targetSide: drop.side }))
    },
    // The lines of a read-only board have no ends that could be led elsewhere.
    onReconnectStart(event: object, _: BoardEdge, stays: HandleType) {
      startWith(event)
      end.current = stays === 'target' ? 'source' : 'target'
    },
    // Without it the canvas shows no ends to lead elsewhere. It hears of handles only, so the rest is done below.
    onReconnect() {},
    onReconnectEnd(
      event: MouseEvent | TouchEvent,
      { id }: BoardEdge,
      _: HandleType,
      state: FinalConnectionState,
    ) {
      const moved = end.current
      end.current = undefined
      const { screen, drop: onCard } = letGo(event, state)
      if (!led.end()) return
      const drop = onCard ?? (screen && droppedInside(screen))
      const line = model.relations.find((relation) => relation.id === id)
      if (!moved || !drop || !line || land(editor, line, { end: moved, cardId: drop.cardId })) return
      const { sourceId, targetId } = line
      const sides = altRef.current && drop.side ? { [`${moved}Side`]: drop.side } : undefined
      actions.reconnect(id, { sourceId, targetId, [`${moved}Id`]: drop.cardId }, sides)
    },
  }
}

/** The line under the pointer, which Escape gives up. The canvas itself goes on with it until the pointer is let go. */
function useLedLine(container: RefObject<HTMLElement | null>) {
  const isLed = useRef(false)
  useEffect(() => {
    const giveUp = () => {
      isLed.current = false
      container.current?.setAttribute('data-given-up', 'true')
    }
    return hearEscape(giveUp, () => isLed.current)
  }, [container])
  return {
    start() {
      isLed.current = true
      container.current?.removeAttribute('data-given-up')
    },
    /** Answers whether the line still counts. */
    end() {
      const counts = isLed.current
      isLed.current = false
      return counts
    },
  }
}

/** Whether Alt is held, wherever the focus is; the styles of the board hear of it too. */
function useAltHeld(container: RefObject<HTMLElement | null>): RefObject<boolean> {
  const held = useRef(false)
  useEffect(() => {
    const hear = (isHeld: boolean) => {
      held.current = isHeld
      if (isHeld) container.current?.setAttribute('data-alt', 'true')
      else container.current?.removeAttribute('data-alt')
    }
    const onKey = (event: KeyboardEvent) => event.key === 'Alt' && hear(event.type === 'keydown')
    const heard = new AbortController()
    const on = { signal: heard.signal }
    window.addEventListener('keydown', onKey, on)
    window.addEventListener('keyup', onKey, on)
    window.addEventListener('blur', () => hear(false), on)
    return () => heard.abort()
  }, [container])
  return held
}
