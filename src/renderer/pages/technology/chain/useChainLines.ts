import { type RefObject, useLayoutEffect, useState } from 'react'

import { idOf } from '#renderer/kit/list/listKeys.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

import { type Box, type ChainLine, chainLines } from './chainLines.ts'
import type { LandscapeShowing } from './useLandscapeShowing.ts'

const NO_LINES: readonly ChainLine[] = []

/** Measures the lines from the rows on the screen, whenever these may have moved. */
export function useChainLines(
  board: RefObject<HTMLElement | null>,
  { edges, focus, folded, shown, shows }: LandscapeShowing,
): readonly ChainLine[] {
  const [lines, setLines] = useState(NO_LINES)
  useLayoutEffect(() => {
    const { current } = board
    if (!current) return undefined
    const measure = () => {
      const next = edges.length === 0 ? NO_LINES : chainLines({ edges, focus, ...rowsOn(current) })
      setLines((before) => (before.length === 0 && next.length === 0 ? before : next))
    }
    measure()
    return watchSize([current], measure)
  }, [board, edges, focus, folded, shown, shows])
  return lines
}

/**
 * The marks of the rows are compared here and never made part of a selector: the ids in them come from files and other
 * people.
 */
function rowsOn(board: HTMLElement) {
  const home = board.getBoundingClientRect()
  const rows = new Map<string, HTMLElement>()
  for (const row of board.querySelectorAll<HTMLElement>('[data-key]')) {
    rows.set(idOf(row.dataset['key'] ?? ''), row)
  }
  const boxOf = (key: string): Box | undefined => {
    const box = rows.get(key)?.getBoundingClientRect()
    return (
      box && {
        left: box.left - home.left,
        right: box.right - home.left,
        top: box.top - home.top,
        bottom: box.bottom - home.top,
      }
    )
  }
  const services = [...rows.keys()].filter((key) => key.startsWith('service:'))
  return { boxOf, services: services.flatMap((key) => boxOf(key) ?? []) }
}
