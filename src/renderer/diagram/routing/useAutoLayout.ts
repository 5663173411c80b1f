import { useEffect, useRef } from 'react'

import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { awaitsLayout, settlingOptions } from './awaitsLayout.ts'

interface FirstLayout {
  readonly diagram: StoredDiagram | undefined
  readonly readOnly: boolean
  readonly busy: boolean
  readonly options: TidyOptions
  run(options: TidyOptions): Promise<unknown>
  onSettled(diagramId: string): void
}

/** Lays a board out that nobody has laid out yet, once for as long as the editor is open. */
export function useAutoLayout(layout: FirstLayout): void {
  const { diagram, readOnly, busy } = layout
  const latest = useLatest(layout)
  const tried = useRef(new Set<string>())

  useEffect(() => {
    if (!diagram || readOnly || busy || tried.current.has(diagram.id) || !awaitsLayout(diagram)) return
    // The day at which a person looks follows them into a board just after it opens, and nothing is written then.
    const begun = setTimeout(() => {
      tried.current.add(diagram.id)
      const { options, run, onSettled } = latest.current
      void run(settlingOptions(options)).then(
        () => onSettled(diagram.id),
        // The run has told the person itself.
        () => {},
      )
    })
    return () => clearTimeout(begun)
  }, [diagram, readOnly, busy, latest])
}
