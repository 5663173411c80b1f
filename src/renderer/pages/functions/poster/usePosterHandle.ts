import {
  type Ref,
  type RefObject,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'

import type { Size } from '#renderer/geometry/rectangles.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { PosterCamera } from './camera/usePosterCamera.ts'
import { allMarked, firstMarked } from './posterMarks.ts'
import type { PosterHandle } from './posterTypes.ts'

const SAY_MS = 6000
const FLASH_MS = 1600

interface Drawn {
  readonly pane: RefObject<HTMLElement | null>
  readonly stage: RefObject<HTMLElement | null>
  readonly camera: PosterCamera
  readonly size: Size
}

/** Lets the page steer the poster. Answers what the poster says at the moment, and how to say something. */
export function usePosterHandle(ref: Ref<PosterHandle> | undefined, drawn: Drawn) {
  const [said, setSaid] = useState('')
  const saying = useRef<ReturnType<typeof setTimeout>>(undefined)
  const flashing = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(
    () => () => {
      clearTimeout(saying.current)
      clearTimeout(flashing.current)
    },
    [],
  )
  const say = useCallback((words: string) => {
    setSaid(words)
    clearTimeout(saying.current)
    saying.current = setTimeout(() => setSaid(''), SAY_MS)
  }, [])
  const latest = useLatest(drawn)
  useImperativeHandle(ref, () => {
    const { pane, stage, camera } = latest.current
    const pressOf = (id: string) => stage.current && firstMarked(stage.current, 'data-element-id', id)
    return {
      bringOn(id) {
        const node = pressOf(id) ?? (stage.current && firstMarked(stage.current, 'data-item-id', id))
        if (node) camera.follow(node, 'read')
      },
      focus: (id) => pressOf(id)?.focus({ preventScroll: true }),
      page() {
        const { width, height } = latest.current.size
        return stage.current ? { node: stage.current, width, height } : undefined
      },
      say,
      flash(ids) {
        if (!stage.current) return
        const mark = (flashed: ReadonlySet<string>) => {
          for (const block of allMarked(stage.current!, 'data-block', { has: () => true })) {
            block.toggleAttribute('data-flash', flashed.has(block.dataset['block'] ?? ''))
          }
        }
        const first = ids.flatMap((id) => firstMarked(stage.current!, 'data-block', id) ?? [])[0]
        if (first) camera.follow(first, 'read')
        mark(new Set(ids))
        clearTimeout(flashing.current)
        flashing.current = setTimeout(() => stage.current && mark(new Set()), FLASH_MS)
      },
      centre() {
        const { x, y, zoom } = camera.at()
        const { clientWidth = 0, clientHeight = 0 } = pane.current ?? {}
        return {
          x: Math.round((clientWidth / 2 - x) / zoom),
          y: Math.round((clientHeight / 2 - y) / zoom),
        }
      },
    }
  }, [latest, say])
  return { said, say }
}
