import { use, useEffect } from 'react'

import { FlowContext } from '#renderer/records/documents/flowContext.ts'

export interface FlowSeat {
  /** Where the bar has room for the tools of the seated editor. */
  readonly slot: HTMLElement | null
  readonly mine: boolean
  /** Takes the seat from whoever has it. */
  claim(): void
}

/** The seat that an editor can take in the bar of its flow. A free one goes to whoever comes first. */
export function useFlowSeat(id: string, inFlow: boolean): FlowSeat | undefined {
  const flow = use(FlowContext)
  const setSeated = inFlow ? flow?.setSeated : undefined
  useEffect(() => {
    setSeated?.((seated) => seated ?? id)
    return () => setSeated?.((seated) => (seated === id ? undefined : seated))
  }, [setSeated, id])

  return flow && setSeated && { slot: flow.slot, mine: flow.seated === id, claim: () => setSeated(id) }
}
