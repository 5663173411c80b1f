import type { ComponentType } from 'react'

import { BookmarkIcon } from '#renderer/kit/icons/ActIcons.tsx'
import {
  BlockIcon,
  DecisionIcon,
  DocumentIcon,
  ObservationIcon,
  RegisterIcon,
  TimelineIcon,
} from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { dayOfMoment } from '#renderer/model/kinds/storedDays.ts'
import { flattenScopes, sharedScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { BoardKindIcon } from '#renderer/records/scopeTree/BoardKindIcon.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { recentFrom, stillThere } from '#renderer/shell/places/recentPlaces.ts'
import type { RecentPlace } from '#renderer/shell/preferences/fields/visits.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { isViewPageName, type WorkedPage } from '#shared/places/pages.ts'

import { useHome } from './homeContext.ts'
import { HomeList } from './HomeList.tsx'

type PageMark = readonly [label: string, Icon: ComponentType]

/** The mark of a page, and how a place on it is called that has no name of its own. */
const MARKS: Readonly<Record<WorkedPage | 'element', PageMark>> = {
  blocks: ['frame.buildingBlocks', BlockIcon],
  checks: ['frame.checks', DocumentIcon],
  decisions: ['common.decisions', DecisionIcon],
  document: ['common.documentation', DocumentIcon],
  documentation: ['common.documentation', DocumentIcon],
  element: ['common.documentation', DocumentIcon],
  observations: ['common.observations', ObservationIcon],
  operating: ['frame.operatingModel', DocumentIcon],
  people: ['frame.people', DocumentIcon],
  plan: ['common.roadmap', TimelineIcon],
  platform: ['frame.platforms', RegisterIcon],
  principles: ['principles.card', BookmarkIcon],
  register: ['frame.applications', RegisterIcon],
  roadmap: ['common.roadmap', TimelineIcon],
  service: ['frame.services', RegisterIcon],
  topics: ['topics.title', DocumentIcon],
}

/** Page names also come from what earlier versions stored. */
const markOf: ReadonlyMap<string, PageMark> = new Map(Object.entries(MARKS))

const MOST_SHOWN = 5

/** Leads back to where the person last worked. */
export function ContinueList() {
  const { t, language } = useStrings()
  const { source } = useShell()
  const { moves, organisation, services } = useParts()
  const { path } = useHome()
  const names = new Map(flattenScopes(sharedScopes(organisation.tree)).map((each) => [each.path, each.name]))
  const places = stillThere(recentFrom(services.prefs.readPreferences(), sourceKey(source)), (scope) =>
    names.has(scope),
  )
  if (places.length === 0) return null
  return (
    <HomeList
      isAside
      title={t('org.continue')}
      rows={places
        .filter(isNewestAlike)
        .slice(0, MOST_SHOWN)
        .map(({ scope, page, id, name, in: within, at }) => {
          const [label, Icon] = markOf.get(page) ?? ['frame.home', DocumentIcon]
          return {
            id: `${scope}|${page}|${id ?? ''}`,
            icon: isViewPageName(page) ? <BoardKindIcon kind={glyphOf(page)} /> : <Icon />,
            name: name ?? t(label),
            fact: scope === path ? '' : names.get(scope) || within,
            end: formatDay(dayOfMoment(Date.parse(at)), language),
            open: () => moves.go({ scope, page, ...(id !== undefined && { id }) }),
          }
        })}
    />
  )
}

/** Records bear only the name of their page, or of the list they are in, so that several rows would read the same. */
function isNewestAlike({ scope, page, name }: RecentPlace, at: number, all: readonly RecentPlace[]): boolean {
  const isAlike = (other: RecentPlace) =>
    other.scope === scope && other.name === undefined && labelOf(other.page) === labelOf(page)
  return name !== undefined || all.findIndex(isAlike) === at
}

const labelOf = (page: string) => markOf.get(page)?.[0] ?? page

const glyphOf = (page: string) => (page === 'board' ? 'layer7' : page) as DiagramKind
