import { useEffect, useRef } from 'react'

import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { pageRow } from '#shared/places/pages.ts'

import { keepFocus } from './keptFocus.ts'

export function useKeptFocus(): void {
  const { scope, page, id } = usePlace()
  const screen = JSON.stringify([scope, page, pageRow(page).oneStep ? undefined : id])
  const kept = useRef<ReturnType<typeof keepFocus>>(undefined)
  useEffect(() => {
    const { stop } = (kept.current = keepFocus())
    return stop
  }, [])
  useEffect(() => kept.current?.toHeading(), [screen])
}
