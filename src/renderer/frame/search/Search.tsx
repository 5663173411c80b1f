import { flushSync } from 'react-dom'

import type { SearchHit } from '#renderer/model/search/ranking.ts'
import { SEARCH_KINDS } from '#renderer/model/search/searchedRecords.ts'
import { PAGE_OF_KIND } from '#renderer/model/search/shownAt.ts'
import { GlobalSearchDialog } from '#renderer/records/search/GlobalSearchDialog.tsx'
import { useSearchSources } from '#renderer/records/search/useSearchSources.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { pageRow } from '#shared/places/pages.ts'

import { useIsThere } from '../notYet.ts'
import { usePaletteLines } from './usePaletteLines.ts'

/** The search over whatever is on the screen. */
export function Search({ onClose }: { readonly onClose: () => void }) {
  const { moves } = useParts()
  const sources = useSearchSources()
  const { match } = usePersonNames()
  const lines = usePaletteLines()
  const isThere = useIsThere()
  const leadsOn = (page = 'element') => isThere(pageRow(page).withoutId ?? page)
  const kinds = SEARCH_KINDS.filter((kind) => kind === 'documentation' || leadsOn(PAGE_OF_KIND[kind]?.page))

  /** A command asks whether a dialog stands, and which field has the focus: by then the search has to be gone. */
  const closing = (act: () => void) => {
    flushSync(onClose)
    act()
  }
  const open = ({ scope, id, opens }: SearchHit) => {
    // What an element says is read at the element until its documentation has a page.
    const place = leadsOn(opens.page) ? opens : { page: 'element', id }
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
