import { useEffect, useState } from 'react'

/** Draws its caller again whenever somebody else's state has moved. It has to be the same function each time. */
export function useDrawnOn(watch: ((listener: () => void) => () => void) | undefined): void {
  const [, setMoves] = useState(0)
  useEffect(() => watch?.(() => setMoves((moves) => moves + 1)), [watch])
}
