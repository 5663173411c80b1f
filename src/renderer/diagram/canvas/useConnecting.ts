import type { Connection, FinalConnectionState, HandleType } from '@xyflow/react'
import { type RefObject, useEffect, useRef } from 'react'

import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardEdge } from '../items/boardItems.ts'
import { cardAt, pointerAt } from './cardAtPointer.ts'
import { connectedSides, land } from './connecting.ts'

/** Drawing lines from card to card, and leading an end of one to another card. */
export function useConnecting(
  container: RefObject<HTMLElement | null>,
  onNewLineEnd: (event: MouseEvent | TouchEvent, end: FinalConnectionState) => void,
) {
  const editor = useEditor()
  const { actions } = editor.state
  const altRef = useAltHeld(container)
  /** The end of a line that is being led elsewhere. */
  const end = useRef<'source' | 'target'>(undefined)
  const startWith = (event: object) => {
    if ('altKey' in event) altRef.current = event.altKey === true
  }

  return {
    onConnectStart(event: MouseEvent | TouchEvent) {
      startWith(event)
      container.current?.setAttribute('data-connecting', 'true')
    },
    onConnect(connection: Connection) {
      const { source, target } = connection
      if (source && target) actions.connect(source, target, connectedSides(connection, altRef.current))
    },
    onConnectEnd(event: MouseEvent | TouchEvent, state: FinalConnectionState) {
      container.current?.removeAttribute('data-connecting')
      if (!end.current) onNewLineEnd(event, state)
    },
    // The lines of a read-only board have no ends that could be led elsewhere.
    onReconnectStart(event: object, _: BoardEdge, stays: HandleType) {
      startWith(event)
      end.current = stays === 'target' ? 'source' : 'target'
    },
    onReconnect({ id }: BoardEdge, connection: Connection) {
      const { source, target } = connection
      if (!source || !target || source === target || !end.current) return
      const cardId = end.current === 'source' ? source : target
      if (land(editor, { lineId: id, end: end.current, cardId })) return
      const sides = altRef.current ? connectedSides(connection, true) : undefined
      actions.reconnect(id, { sourceId: source, targetId: target }, sides)
    },
    onReconnectEnd(
      event: MouseEvent | TouchEvent,
      { id }: BoardEdge,
      _: HandleType,
      { isValid }: FinalConnectionState,
    ) {
      const screen = pointerAt(event)
      const card = isValid || !screen ? undefined : cardAt(screen)
      if (card && end.current) land(editor, { lineId: id, end: end.current, cardId: card.id })
      end.current = undefined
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
