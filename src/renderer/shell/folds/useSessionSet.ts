import { use, useState } from 'react'

import { SessionMemoryContext } from './sessionFolds.ts'

const NONE: ReadonlySet<string> = new Set()

/** What a person unfolded or chose under a key, also after they left the screen. Without a key the screen alone keeps it. */
export function useSessionSet(
  key?: string,
): readonly [set: ReadonlySet<string>, choose: (set: ReadonlySet<string>) => void] {
  const memory = use(SessionMemoryContext)
  const recalled = () => ({ key, set: (key !== undefined && memory?.recall(key)) || NONE })
  const [held, hold] = useState(recalled)
  const now = held.key === key ? held : recalled()
  if (now !== held) hold(now)

  function choose(set: ReadonlySet<string>) {
    if (key !== undefined) memory?.keep(key, set)
    hold({ key, set })
  }
  return [now.set, choose]
}
