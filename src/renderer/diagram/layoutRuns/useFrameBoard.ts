import { useReactFlow } from '@xyflow/react'
import { useCallback } from 'react'

import { travelMs } from '#renderer/kit/zoom/travelMs.ts'

import { useFitBoard } from '../canvas/zoom/useFitBoard.ts'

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
        duration: travelMs(),
      } as const
      if (!fit()) void fitView(everything)
    }
    requestAnimationFrame(() => requestAnimationFrame(frame))
  }, [fit, fitView])
}
