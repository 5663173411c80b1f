import { useEffect, useRef } from 'react'

import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'

import { markedTarget, targetAt } from '../gestures/tileDrop.ts'

const MOVED_PX = 3
/** The name hangs beside the pointer, and hides nothing that it points to. */
const BESIDE_PX = 8

interface Dropped {
  readonly id: string
  /** Else it is the tile of one function. */
  readonly onBlock: boolean
}

/** Drags the name of something onto a tile, an area or a grouping. */
export function useTrayDrag(name: string, onDrop: (dropped: Dropped) => void) {
  const ghost = useRef<HTMLElement>(undefined)
  const mark = useRef(markedTarget())
  const hasDragged = useRef(false)
  const letGo = () => {
    ghost.current?.remove()
    ghost.current = undefined
    mark.current(undefined)
  }
  useEffect(() => letGo, [])
  const { onPointerDown } = usePointerDrag({
    onStart() {
      hasDragged.current = false
    },
    onMove({ dx, dy }, { clientX, clientY }) {
      if (!hasDragged.current && Math.hypot(dx, dy) <= MOVED_PX) return
      hasDragged.current = true
      ghost.current ??= ghostOf(name)
      ghost.current.style.translate = `${clientX + BESIDE_PX}px ${clientY + BESIDE_PX}px`
      mark.current(droppedAt(clientX, clientY)?.node)
    },
    onEnd({ clientX, clientY }) {
      const target = hasDragged.current ? droppedAt(clientX, clientY) : undefined
      letGo()
      if (target) onDrop(target)
    },
    onCancel: letGo,
  })
  return {
    onPointerDown,
    /** The click that ends a drag is no press. */
    isPress: () => !hasDragged.current,
  }
}

function ghostOf(name: string): HTMLElement {
  const ghost = document.createElement('div')
  ghost.className = 'poster-ghost'
  ghost.textContent = name
  document.body.append(ghost)
  return ghost
}

function droppedAt(x: number, y: number): (Dropped & { readonly node: Element }) | undefined {
  const tile = document.elementFromPoint(x, y)?.closest<HTMLElement>('.poster-tile')
  if (tile) return { id: tile.dataset['elementId'] ?? '', onBlock: false, node: tile }
  const block = targetAt({ x, y })
  return block && { ...block, onBlock: true }
}
