import { flushSync } from 'react-dom'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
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
  // People are the organisation's, whose page stands over an open scope in place of closing it.
  const open = ({ scope = ROOT_SCOPE, opens }: SearchHit) => moves.go({ ...opens, scope })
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
