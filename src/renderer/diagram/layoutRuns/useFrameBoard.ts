import { useReactFlow } from '@xyflow/react'
import { useCallback } from 'react'

import { useFitBoard } from '../canvas/zoom/useFitBoard.ts'

const TRAVEL_MS = 300

/** Shows all of the board once the canvas has drawn its cards where they are now. */
export function useFrameBoard(): () => void {
  const fit = useFitBoard()
  const { fitView } = useReactFlow()
  return useCallback(() => {
    const frame = () => {
      const everything = {
        includeHiddenNodes: true,
        padding: '10%',
        maxZoom: 1,
        duration: TRAVEL_MS,
      } as const
      if (!fit(TRAVEL_MS)) void fitView(everything)
    }
    requestAnimationFrame(() => requestAnimationFrame(frame))
  }, [fit, fitView])
}
