import { useEffect } from 'react'

/** Shows the inspector beside the chart while it has something to say. Other views always have theirs. */
export function useChartDock(isDocked: boolean, onDock: ((shown: boolean) => void) | undefined): void {
  useEffect(() => onDock?.(isDocked), [onDock, isDocked])
  useEffect(() => () => onDock?.(true), [onDock])
}
