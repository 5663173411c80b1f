import { type RefObject, useInsertionEffect } from 'react'

/** Fills a holder through which a part that is made early reads one that is made later. */
export function useFilled<Held>(holderRef: RefObject<Held>, held: Held): void {
  useInsertionEffect(() => {
    holderRef.current = held
  })
}
