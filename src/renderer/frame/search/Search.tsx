import { flushSync } from 'react-dom'

import type { SearchHit } from '#renderer/model/search/ranking.ts'
import { GlobalSearchDialog } from '#renderer/records/search/GlobalSearchDialog.tsx'
import { useSearchSources } from '#renderer/records/search/useSearchSources.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { usePaletteLines } from './usePaletteLines.ts'

/** The search over whatever is on the screen. */
export function Search({ onClose }: { readonly onClose: () => void }) {
  const { moves } = useParts()
  const sources = useSearchSources()
  const { match } = usePersonNames()
  const lines = usePaletteLines()

  /** A command asks whether a dialog stands, and which field has the focus: by then the search has to be gone. */
  const closing = (act: () => void) => {
    flushSync(onClose)
    act()
  }
  const open = ({ scope, opens }: SearchHit) => moves.go({ ...opens, ...(scope !== undefined && { scope }) })
  return (
    <GlobalSearchDialog
      sources={sources}
      people={match}
      lines={lines}
      onHit={(hit) => closing(() => open(hit))}
      onLine={({ run }) => closing(run)}
      onClose={onClose}
    />
  )
}
