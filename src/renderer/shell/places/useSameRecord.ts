import { useMemo } from 'react'

/** The very same record for as long as every value in it is the same. It names the same fields each time. */
export function useSameRecord<Held extends object>(record: Held): Held {
  // oxlint-disable-next-line react/exhaustive-deps, react/use-memo -- there is one for each field
  return useMemo(() => record, Object.values(record))
}
