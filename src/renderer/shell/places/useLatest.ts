import { type RefObject, useInsertionEffect, useRef } from 'react'

/** Holds the value of the latest render, for callbacks that are made once. */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value)
  // Before every other effect, so that none of them reads the value of the render before.
  useInsertionEffect(() => {
    latest.current = value
  })
  return latest
}
