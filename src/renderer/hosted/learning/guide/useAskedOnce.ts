import { useState } from 'react'

/** Lets a second press through only after the server did not take the first. */
export function useAskedOnce(): (ask: () => Promise<boolean>) => void {
  const [once] = useState(askedOnce)
  return once
}

function askedOnce() {
  let isAsked = false
  return (ask: () => Promise<boolean>) => {
    if (isAsked) return
    isAsked = true
    void ask().then((isTaken) => {
      isAsked = isTaken
    })
  }
}
