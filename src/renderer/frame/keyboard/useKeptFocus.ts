import { useEffect, useLayoutEffect, useRef } from 'react'

import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { pageRow } from '#shared/places/pages.ts'

import { keepFocus } from './keptFocus.ts'

export function useKeptFocus(): void {
  const { scope, page, id } = usePlace()
  const screen = JSON.stringify([scope, page, pageRow(page).oneStep ? undefined : id])
  const drawn = useRef(screen)
  // What goes with a screen goes just before this.
  useLayoutEffect(() => {
    drawn.current = screen
  }, [screen])
  useEffect(() => keepFocus(() => drawn.current), [])
}
