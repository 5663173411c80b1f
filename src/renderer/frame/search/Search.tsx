import { flushSync } from 'react-dom'

import type { SearchHit } from '#renderer/model/search/ranking.ts'
import { SEARCH_KINDS } from '#renderer/model/search/searchedRecords.ts'
import { PAGE_OF_KIND } from '#renderer/model/search/shownAt.ts'
import { GlobalSearchDialog } from '#renderer/records/search/GlobalSearchDialog.tsx'
import { useSearchSources } from '#renderer/records/search/useSearchSources.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useIsThere } from '../notYet.ts'
import { usePaletteLines } from './usePaletteLines.ts'

/** The search over whatever is on the screen. */
export function Search({ onClose }: { readonly onClose: () => void }) {
  const { moves } = useParts()
  const sources = useSearchSources()
  const { match } = usePersonNames()
  const lines = usePaletteLines()
  const isThere = useIsThere()
  const kinds = SEARCH_KINDS.filter((kind) => {
    const { page } = PAGE_OF_KIND[kind] ?? {}
    return page === undefined || page === 'document' || isThere(page)
  })

  /** A command asks whether a dialog stands, and which field has the focus: by then the search has to be gone. */
  const closing = (act: () => void) => {
    flushSync(onClose)
    act()
  }
  const open = ({ kind, scope, id, opens }: SearchHit) => {
    // Until a text or a view has its page, the element or the home of the scope stands in for it.
    const instead = kind === 'view' ? { page: 'home' } : { page: 'element', id }
    const place = isThere(opens.page ?? '') ? opens : instead
    moves.go({ ...place, ...(scope !== undefined && { scope }) })
  }
  return (
    <GlobalSearchDialog
      sources={sources}
      people={match}
      kinds={kinds}
      lines={lines}
      onHit={(hit) => closing(() => open(hit))}
      onLine={({ run }) => closing(run)}
      onClose={onClose}
    />
  )
}
