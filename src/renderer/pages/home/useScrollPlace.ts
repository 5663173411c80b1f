import { type UIEvent, useLayoutEffect, useRef } from 'react'

import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'

/** Under a page a home has other room and lies differently. Once the page closes it stands where it was read. */
export function useScrollPlace(path: string) {
  const pageUp = usePlaceHost()?.pageUp === true
  const home = useRef<HTMLElement>(null)
  const read = useRef<{ readonly path: string; readonly top: number }>(undefined)
  useLayoutEffect(() => {
    if (!pageUp && home.current && read.current?.path === path) home.current.scrollTop = read.current.top
  }, [pageUp, path])
  return {
    ref: home,
    onScroll({ currentTarget }: UIEvent) {
      if (!pageUp) read.current = { path, top: currentTarget.scrollTop }
    },
  }
}
