import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { isSheetReading, outlineBoards } from '#renderer/records/scopeTree/outlineBoards.ts'
import { viewMenu } from '#renderer/records/views/viewMenu.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { diagramKind, viewPage } from '#shared/places/pages.ts'

import type { OrganisationPages } from './facts/organisationPages.ts'
import { viewFact } from './facts/viewFact.ts'
import { useHome } from './homeContext.ts'
import type { HomeRow } from './HomeList.tsx'
import { doorOf } from './viewDoors.ts'

/** The views of the home's scope, each under the one that it belongs to. */
export function useViewRows(pages: OrganisationPages): readonly HomeRow[] {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const { path, scope, mayWrite, views: acts } = useHome()
  const views = scope?.model.diagrams ?? []
  const { entries, loose } = outlineBoards(views)
  const readings = views.filter((view) => isSheetReading(view, views)).length

  const rowOf = (view: StoredDiagram, isUnder: boolean): HomeRow => {
    const { id, kind } = view
    const reading = isSheetReading(view, views) && t('org.mapView')
    const name = reading ? (readings > 1 ? `${reading} · ${view.name}` : reading) : view.name
    const open = () => moves.go({ scope: path, page: viewPage(diagramKind(kind)), id })
    const menu = viewMenu(
      {
        open,
        ...(mayWrite && {
          rename: () => acts.ask({ kind: 'rename', path, view }),
          remove: () => acts.ask({ kind: 'delete', path, view: { id, kind, name } }),
        }),
      },
      t,
    )
    return {
      id,
      icon: <BoardKindIcon kind={kind} />,
      name,
      // What stands on it may be among what did not read.
      fact: scope?.unreadable ? '' : viewFact(view, pages, language, t),
      isUnder,
      ...doorOf(view, views),
      end: <MoreMenu size="small" label={t('frame.scopeMenu', { name })} items={menu} />,
      open,
    }
  }
  return [
    ...entries.flatMap(({ board, under }) => [
      rowOf(board, false),
      ...under.map((view) => rowOf(view, true)),
    ]),
    ...loose.map((view) => rowOf(view, true)),
  ]
}
