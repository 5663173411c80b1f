import { DocumentIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { flattenScopes, sharedScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { recentFrom, stillThere } from '#renderer/shell/places/recentPlaces.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { isViewPageName } from '#shared/places/pages.ts'

import { useHome } from './homeContext.ts'
import { HomeList } from './HomeList.tsx'

/** How a place without a name of its own is called. */
const PAGE_WORD: ReadonlyMap<string, string> = new Map([
  ['checks', 'frame.checks'],
  ['decisions', 'common.decisions'],
  ['document', 'common.documentation'],
  ['documentation', 'common.documentation'],
  ['element', 'common.documentation'],
  ['observations', 'common.observations'],
  ['operating', 'frame.operatingModel'],
  ['people', 'frame.people'],
  ['plan', 'common.roadmap'],
  ['principles', 'principles.card'],
  ['register', 'frame.applications'],
  ['roadmap', 'common.roadmap'],
  ['topics', 'topics.title'],
])

const MOST_SHOWN = 5

/** Leads back to where the person last worked. */
export function ContinueList() {
  const { t, language } = useStrings()
  const { source } = useShell()
  const { moves, organisation, services } = useParts()
  const { path } = useHome()
  const paths = new Set(flattenScopes(sharedScopes(organisation.tree)).map((scope) => scope.path))
  const places = stillThere(recentFrom(services.prefs.readPreferences(), sourceKey(source)), (scope) =>
    paths.has(scope),
  )
  if (places.length === 0) return null
  return (
    <HomeList
      isAside
      title={t('org.continue')}
      rows={places.slice(0, MOST_SHOWN).map(({ scope, page, id, name, in: within, at }) => ({
        id: `${scope}|${page}|${id ?? ''}`,
        icon: isViewPageName(page) ? <BoardKindIcon kind={glyphOf(page)} /> : <DocumentIcon />,
        name: name ?? t(PAGE_WORD.get(page) ?? 'frame.home'),
        fact: scope === path ? '' : within,
        end: formatDay(at.slice(0, 10), language),
        open: () => moves.go({ scope, page, ...(id !== undefined && { id }) }),
      }))}
    />
  )
}

const glyphOf = (page: string) => (page === 'board' ? 'layer7' : page) as DiagramKind
