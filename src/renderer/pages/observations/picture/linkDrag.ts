import { type PointerEvent as ReactPointerEvent, useCallback, useRef } from 'react'

import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { PICTURE_SIZE, type PictureNode, type PictureSize } from '../analysis/pictureLayout.ts'

/** So far the pointer may go, in pixels of the screen, and the press is still only a press. */
const STILL = 4

/**
 * Draws a line from the handle of a card to the pointer, and links it to the card on which the pointer is let go.
 * The line is drawn past React, since all else on the picture stays.
 */
export function useLinkDrag(zoom: number, onLink: (from: string, to: string) => void) {
  const line = useRef<SVGPathElement>(null)
  const from = useRef<{ readonly node: PictureNode; readonly size: PictureSize }>(undefined)
  const wasDragged = useRef(false)
  const erase = () => line.current?.removeAttribute('d')

  const { onPointerDown } = usePointerDrag({
    onMove({ dx, dy }) {
      wasDragged.current ||= Math.hypot(dx, dy) > STILL
      if (!from.current || !wasDragged.current) return
      const { node, size } = from.current
      const { width, height } = PICTURE_SIZE[size]
      const [x, y] = [node.x + width, node.y + height / 2]
      line.current?.setAttribute('d', `M${x} ${y}L${x + dx / zoom} ${y + dy / zoom}`)
    },
    onEnd({ clientX, clientY }) {
      erase()
      const card = document.elementFromPoint(clientX, clientY)?.closest<HTMLElement>('[data-key]')
      const [source, target] = [from.current?.node.key, card?.dataset.key]
      if (wasDragged.current && source !== undefined && target !== undefined && target !== source) {
        onLink(source, target)
      }
    },
    onCancel: erase,
  })

  const latest = useLatest(onPointerDown)
  const start = useCallback(
    (node: PictureNode, size: PictureSize, event: ReactPointerEvent<Element>) => {
      from.current = { node, size }
      wasDragged.current = false
      latest.current(event)
    },
    [latest],
  )
  /** A drag ends in a press on its handle, which then means nothing. */
  const isPress = useCallback(() => !wasDragged.current, [])
  return { line, start, isPress }
}
