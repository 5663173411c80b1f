import { useEffect, useState } from 'react'

import type { HostedInside } from '../source/hostedInside.ts'

/** Draws its caller again when the work on a server moves, and each second, since it tells of seconds. */
export function useReaching(inside: HostedInside | undefined): void {
  const [, setMoves] = useState(0)
  useEffect(() => {
    if (!inside) return undefined
    const draw = () => setMoves((moves) => moves + 1)
    const { work, notices, reaching, signedIn } = inside
    const stops = [work, notices, reaching, signedIn].map((part) => part?.onChange(draw))
    const ticking = reaching && setInterval(draw, 1000)
    return () => {
      for (const stop of stops) stop?.()
      clearInterval(ticking)
    }
  }, [inside])
}
