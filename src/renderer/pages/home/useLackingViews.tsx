import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { OrganisationPages } from './facts/organisationPages.ts'
import { sheetFact } from './facts/viewFact.ts'
import { useHome } from './homeContext.ts'
import type { KeptPage } from './useKeptPages.tsx'
import { VIEW_DOORS } from './viewDoors.ts'

const LACKING = [
  { kind: 'sheet', label: 'org.newBoardSheet' },
  { kind: 'map', label: 'org.newBoardMap' },
  { kind: 'technology', label: 'org.newBoardTechnology' },
] as const

/** The views of the whole organisation that it does not have yet: each is made by a press. */
export function useLackingViews(pages: OrganisationPages): readonly KeptPage[] {
  const { t } = useStrings()
  const { open } = useParts().organisation
  const { path, mayWrite, scope } = useHome()
  if (path !== ROOT_SCOPE || !mayWrite || !scope || !open) return []

  const { journeys, areas, functions, stakeholders } = pages.business
  const hasBusiness = journeys + areas + functions + stakeholders > 0
  const there = new Set(scope.model.diagrams.map(({ kind }) => kind))
  return LACKING.filter(({ kind }) => !there.has(kind)).map(({ kind, label }) => {
    const holds = kind === 'sheet' && hasBusiness
    return {
      page: kind,
      label: t(label),
      icon: <BoardKindIcon kind={kind} />,
      ...VIEW_DOORS[kind],
      fact: holds ? sheetFact(pages, t) : '',
      holds,
      open: () => open(path, { page: 'make', kind }),
    }
  })
}
