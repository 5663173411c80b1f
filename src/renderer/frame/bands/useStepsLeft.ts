import { useEffect, useState } from 'react'

import { agentSteps } from '#renderer/model/history/agentRun.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'

/** How many steps an agent has made since then in scopes that were left, whose history went with them. */
export function useStepsLeft(since: number): number {
  const frame = useFrameStore()
  const [left, setLeft] = useState({ since, steps: 0 })

  useEffect(() => {
    let { session } = frame.get()
    return frame.subscribe(() => {
      const now = frame.get().session
      if (now === session) return
      const steps = session ? agentSteps(session.history(), since).length : 0
      session = now
      if (steps > 0) {
        setLeft((before) => ({ since, steps: steps + (before.since === since ? before.steps : 0) }))
      }
    })
  }, [frame, since])

  return left.since === since ? left.steps : 0
}
