import { useEffect, useState } from 'react'

/** Opens the inspector beside the chart while it has something to say, and closes it for a panel of the chart's own. */
export function useChartDock(
  isPicked: boolean,
  listsExceptions: boolean,
  onDock: ((shown: boolean) => void) | undefined,
) {
  const [isSummaryAsked, askSummary] = useState(false)
  const isOwnPanelUp = listsExceptions && !isPicked
  const isDocked = !isOwnPanelUp && (isPicked || isSummaryAsked)
  useEffect(() => onDock?.(isDocked), [onDock, isDocked])
  useEffect(() => () => onDock?.(true), [onDock])
  return {
    isSummaryAsked,
    toggleSummary: () => askSummary((asked) => !asked),
    forgetSummary: () => askSummary(false),
    isOwnPanelUp,
  }
}
