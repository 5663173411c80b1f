import { useMemo, useState } from 'react'

import { toggled } from '#renderer/model/lists/toggled.ts'
import type { ApplicationGroup, TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import type { LandscapeColour } from '#renderer/model/technology/landscapeColours.ts'
import { landscapeEdges, nodeKey, touchedBy } from '#renderer/model/technology/landscapeEdges.ts'
import { applicationList, regroupedBy } from '#renderer/model/technology/landscapeLists.ts'
import { startsFolded } from '#renderer/model/technology/seedTechnologyLandscape.ts'

import { cardAt, cardOf } from '../cards.ts'
import { narrowedTo } from './narrowedTo.ts'

/** What a person shows of a landscape or leaves out. */
export interface LandscapeShows {
  readonly services: boolean
  /** The lines of all cards, not only of the one that is looked at. */
  readonly everyLine: boolean
  /** Leaves out that an application runs on what it reaches anyway. */
  readonly foldHosting: boolean
  /** Services that other scopes keep and share. */
  readonly showShared: boolean
  readonly onlyTouched: boolean
}

const AT_FIRST: LandscapeShows = {
  services: true,
  everyLine: false,
  foldHosting: false,
  showShared: true,
  onlyTouched: false,
}
const NONE: ReadonlySet<string> = new Set()

export type LandscapeShowing = ReturnType<typeof useLandscapeShowing>

/** How a person looks at a landscape, for as long as its page is up, and what follows for its cards and lines. */
export function useLandscapeShowing(landscape: TechnologyLandscape) {
  const [query, seek] = useState('')
  const [groupBy, setGroupBy] = useState<'category' | 'scope'>('scope')
  const [scopesOff, setScopesOff] = useState(NONE)
  const [shows, setShows] = useState(AT_FIRST)
  const [lens, setLens] = useState<LandscapeColour>()
  const [picked, setPicked] = useState<string>()
  const [hovered, hover] = useState<string>()

  const grouped = useMemo(() => regroupedBy(landscape, groupBy), [landscape, groupBy])
  // What was picked may be deleted, or not there on the day that is looked at.
  const selected = picked !== undefined && isDrawn(grouped, picked) ? picked : undefined
  const shown = useMemo(() => {
    const narrowed = narrowedTo(grouped, query)
    if (groupBy !== 'scope') return narrowed
    return { ...narrowed, groups: narrowed.groups.filter(({ key }) => !scopesOff.has(key)) }
  }, [grouped, query, groupBy, scopesOff])
  const folding = useGroupFolds(grouped.groups, applicationList(shown).length)
  // A lone group has no head by which it could be opened.
  const folded = shown.groups.length > 1 ? folding.folded : NONE

  const { services, foldHosting, everyLine } = shows
  const view = useMemo(() => ({ services, foldHosting, folded }), [services, foldHosting, folded])
  const focus = selected ?? hovered
  const touched = useMemo(
    () => (focus === undefined ? undefined : touchedBy(grouped, focus, view)),
    [grouped, focus, view],
  )
  const edges = useMemo(() => {
    if (!everyLine && !touched) return []
    const all = landscapeEdges(grouped, view)
    return everyLine ? all : all.filter(({ from, to }) => touched?.has(from) && touched.has(to))
  }, [grouped, view, everyLine, touched])

  return {
    query,
    seek,
    groupBy,
    chooseGroups(by: 'category' | 'scope') {
      setGroupBy(by)
      folding.startAgain()
    },
    scopesOff,
    toggleScope: (group: string) => setScopesOff((off) => toggled(off, group)),
    folded,
    fold: folding.fold,
    foldAll: folding.foldAll,
    shows,
    show: (change: Partial<LandscapeShows>) => setShows((before) => ({ ...before, ...change })),
    lens,
    setLens,
    selected,
    /** Picks a card. In a folded group nobody would see it. */
    select(key?: string) {
      setPicked(key)
      const group = grouped.groups.find(({ applications }) =>
        applications.some(({ id }) => nodeKey('application', id) === key),
      )
      if (group && folded.has(group.key)) folding.fold(group.key, false)
    },
    hover,
    /** All cards, in the groups that were chosen. */
    grouped,
    /** Those of them that are looked for. */
    shown,
    focus,
    touched,
    edges,
  }
}

/** Many applications start folded. What the person folds meanwhile stands until there are many, or few again. */
function useGroupFolds(groups: readonly ApplicationGroup[], count: number) {
  const [{ areMany, folded }, setFolds] = useState({ areMany: false, folded: NONE })
  const all = () => new Set(groups.map(({ key }) => key))
  if (startsFolded(count) !== areMany) setFolds({ areMany: !areMany, folded: areMany ? NONE : all() })
  return {
    folded,
    fold: (group: string, folds: boolean) =>
      setFolds((before) => ({ ...before, folded: toggled(before.folded, group, folds) })),
    foldAll: (folds: boolean) => setFolds({ areMany, folded: folds ? all() : NONE }),
    startAgain: () => setFolds({ areMany: false, folded: NONE }),
  }
}

function isDrawn(grouped: TechnologyLandscape, key: string): boolean {
  const { kind, id } = cardAt(key)
  return kind === 'group' ? grouped.groups.some((group) => group.key === id) : cardOf(grouped, id) === key
}
