import { useEffect, useEffectEvent } from 'react'

import { editAsked, handBackEdit, takeEditAsked } from './editRequests.ts'

/** A page that is replaced by another for the same record this soon after it was asked hands the request on. */
const HAND_BACK_MS = 1000

/** Starts writing when the record that a page shows was asked to be edited, before it opened or since. */
export function useEditAsked(page: string, id: string | undefined, start: () => void): void {
  const begin = useEffectEvent(start)
  useEffect(() => {
    if (id === undefined) return undefined
    if (takeEditAsked(page, id)) begin()

    let takenAt = -Infinity
    const leave = editAsked.add(() => {
      if (!takeEditAsked(page, id)) return
      takenAt = performance.now()
      begin()
    })
    return () => {
      leave()
      if (performance.now() - takenAt < HAND_BACK_MS) handBackEdit(page, id)
    }
  }, [page, id])
}
