import { useState } from 'react'

import { useLatest } from './useLatest.ts'

type Handlers = Readonly<Record<string, ((...given: never[]) => unknown) | undefined>>

/**
 * The same functions at every drawing, which do what the latest do. A canvas hands them to every card and line, and
 * would draw all of these again for a new one.
 */
export function useSteady<H extends { readonly [name in keyof H]: Handlers[string] }>(handlers: H): H {
  const latest = useLatest<Handlers>(handlers)
  const [steady] = useState(() => {
    const names = Object.keys(handlers)
    return Object.fromEntries(
      names.map((name) => [name, (...given: never[]) => latest.current[name]?.(...given)]),
    ) as H
  })
  return steady
}
