/*
 * Draws the scope tree with a find box, two tabs, an order menu and a foot of organisation-wide
 * places. The listed tree is first put in order and given rows for unread scopes; the find text
 * and the tab then decide which of its rows show. Counts come from `tally` where the page has one
 * and from `holdings` otherwise. Folds and order belong to the caller, while the find text and the
 * tab live here and are lost when the panel goes. The element that holds the rows is shared by the
 * arrow keys, the find box, the scrolling and the fold of the foot.
 */
import '#renderer/kit/tabs/spoken.css'
import './treePanel.css'
import { type KeyboardEvent, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { Tabs } from '#renderer/kit/tabs/Tabs.tsx'
import { ancestorScopes, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TypeLink } from '#renderer/model/organisation/servedScopes.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { flattenScopes, type ScopeOrder } from '#renderer/model/treeIndex/scopeTree.ts'
import { topicRowsAt, topicsOf } from '#renderer/model/treeIndex/topics.ts'
import { heldInWords } from '#renderer/records/scopeTree/heldInWords.ts'
import type { TreeHoldings } from '#renderer/records/scopeTree/holdings.ts'
import { RootRow } from '#renderer/records/scopeTree/RootRow.tsx'
import { countOf, ScopeTree } from '#renderer/records/scopeTree/ScopeTree.tsx'
import { TopicTreeRow } from '#renderer/records/scopeTree/TopicTreeRow.tsx'
import type { TreeTally } from '#renderer/records/scopeTree/treeRows.ts'
import type { ScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import type { PlaceEntry } from '#renderer/shell/places/placeTables.ts'
import type { Place } from '#shared/places/place.ts'

import { scopesFound, withUnread } from './scopesFound.ts'
import { type PlaceFact, TreeFoot } from './TreeFoot.tsx'
import { menuFor, type RowActs } from './treeMenu.ts'
import { useFootFold } from './useFootFold.ts'
import { rowsIn, useTreeKeys } from './useTreeKeys.ts'

export interface ScopeTreePanelProps extends RowActs {
  readonly tree: ListedScopes
  readonly at: string
  /** The page that is up. */
  readonly page: string | undefined
  readonly order: ScopeOrder
  readonly onOrderChange: (order: ScopeOrder) => void
  readonly folds: ScopeFolds
  readonly holdings: TreeHoldings
  /** The places that span the organisation. */
  readonly places: readonly PlaceEntry[]
  readonly go: (place: Place) => void
  readonly typeLink?: ((path: string) => TypeLink | undefined) | undefined
  readonly placeFact?: ((page: string) => PlaceFact | undefined) | undefined
  /**
   * The day against which the links of topics are checked, both in a find and for the topic rows.
   */
  readonly today: string
  /** The find box takes the focus. */
  readonly findFirst?: boolean
  /**
   * When given, it replaces the counts, the heading over them, and the label and contents of the
   * second tab.
   */
  readonly tally?: TreeTally | undefined
}

type Tab = 'all' | 'work'

/** Finds a scope and goes there, from any screen. */
export function ScopeTreePanel(props: ScopeTreePanelProps) {
  const { at, page, folds, holdings, onHome, today, tally } = props
  const { t } = useStrings()
  const [text, setText] = useState('')
  const [tab, setTab] = useState<Tab>('all')
  const panel = useRef<HTMLDivElement>(null)
  const rows = useRef<HTMLDivElement>(null)
  const foot = useRef<HTMLDivElement>(null)
  const footFold = useFootFold({ panel, rows, foot })
  const treeKeys = useTreeKeys(rows)

  // Kept between renders because the memos below depend on the identity of `tree`; a new tree at
  // each render would make them all run again.
  const { tree, unread } = useMemo(() => withUnread(props.tree, props.order), [props.tree, props.order])
  const scopes = useMemo(() => flattenScopes(tree), [tree])
  // Spaces alone count as no find.
  const asked = text.trim()
  // Undefined means that nobody is finding, and the whole tree shows. An empty set means a find
  // without a match. The two must stay apart, as the root row and the spoken status depend on the
  // difference.
  const matching = useMemo(
    () => (asked === '' ? undefined : scopesFound(tree, asked, today)),
    [tree, asked, today],
  )
  useFollowing(
    at,
    folds,
    scopes.some(({ path }) => path === at),
  )
  // The key changes with the scope, with the tab, and when a find begins or ends, but not with
  // each further letter, so typing does not keep pulling the list back to the current row.
  useCurrentInSight(rows, [at, tab, matching === undefined].join())

  // Every row asks for its topics; of thousands of scopes few are any.
  const topics = useMemo(() => {
    // A set makes the lookup for each scope cheap, and filtering `scopes` keeps the topics in the
    // order of the tree.
    const all = new Set(topicsOf(scopes))
    return scopes.filter((scope) => all.has(scope))
  }, [scopes])

  const tabs = treeTabs({
    paths: matching ?? scopes.map(({ path }) => path),
    holdings,
    tally,
    isFinding: matching !== undefined,
  })
  // Undefined without a find, so the status stays silent; 0 makes it say that nothing was found.
  // The count is that of the open tab, so it agrees with what the person sees there.
  const found = matching && tabs.find(({ value }) => value === tab)?.count

  // `topicRowsAt` answers with paths, and the filter turns them back into scopes in tree order.
  const topicRows = (path: string) => {
    const rowsAt = topicRowsAt(path, topics, today)
    return topics.filter((topic) => rowsAt.includes(topic.path))
  }
  // Leads from the find box into the rows. Down focuses the row marked with `data-enter`, or the
  // first row if none is marked; Enter acts on a marked row only. The key is claimed only once
  // there is a row to act on, so other keys keep their usual effect in the box.
  const findKey = (key: KeyboardEvent) => {
    const shown = rowsIn(rows.current)
    const found = shown.find(({ dataset }) => dataset['enter'])
    const row = key.key === 'ArrowDown' ? (found ?? shown[0]) : found
    if (!row || (key.key !== 'ArrowDown' && key.key !== 'Enter')) return
    claimKey(key)
    // A click goes through the row's own handler, so Enter leads to the same place as the mouse
    // would.
    if (key.key === 'Enter') row.click()
    else row.focus()
  }

  // The root row is left out during a find, and its topics show only on the tab with all scopes.
  // `ScopeTree` gets the same find, tab and counts, so its rows agree with the numbers on the
  // tabs.
  return (
    <div ref={panel} className="kit-tree" data-guide="shell.scopeTree">
      <div className="kit-tree__find">
        <FindField
          fill
          label={t('frame.findScope')}
          value={text}
          onChange={setText}
          onKeyDown={findKey}
          autoFocus={props.findFirst}
        />
        <span role="status" className="kit-spoken">
          {found === 0 && t('frame.findNothing')}
          {found !== undefined && found > 0 && t('kit.filter.shown', { count: found, total: scopes.length })}
        </span>
      </div>
      <div className="kit-tree__tabs">
        <Tabs
          label={t('org.treeShow')}
          value={tab}
          onChange={(next) => setTab(next as Tab)}
          items={tabs.map(({ label, ...item }) => ({ ...item, label: t(label) }))}
        />
        <MoreMenu size="small" label={t('frame.treeMenu')} items={orderEntries(props, t)} />
      </div>
      <div className="kit-tree__over" aria-hidden>
        <span>{t('org.treeScopes')}</span>
        <span>{tally?.head ?? t('org.treeHolds')}</span>
      </div>
      <div ref={rows} role="tree" aria-label={t('org.treeScopes')} className="kit-tree__rows" {...treeKeys}>
        {!matching && (
          <RootRow
            name={tree.name.trim() || t('common.organisation')}
            {...countOf(ROOT_SCOPE, holdings, tally, (held) => heldInWords(held, t))}
            current={at === ROOT_SCOPE}
            menu={menuFor(tree, props, t)}
            onHome={() => onHome(ROOT_SCOPE)}
          />
        )}
        {!matching &&
          tab === 'all' &&
          topicRows(ROOT_SCOPE).map((topic) => (
            <TopicTreeRow key={topic.path} topic={topic} depth={1} onHome={onHome} />
          ))}
        <ScopeTree
          tree={tree}
          folds={folds}
          onHome={onHome}
          menuOf={(scope) => menuFor(scope, props, t)}
          holdings={holdings}
          typeLink={props.typeLink}
          current={at}
          onlyWork={tab === 'work'}
          matching={matching}
          unread={unread}
          topicRows={topicRows}
          asked={asked}
          tally={tally}
        />
      </div>
      <TreeFoot
        ref={foot}
        page={page}
        places={props.places}
        go={props.go}
        placeFact={props.placeFact}
        {...footFold}
      />
    </div>
  )
}

interface TabsGiven {
  readonly paths: Iterable<string>
  readonly holdings: Pick<TreeHoldings, 'personal' | 'withWork'>
  readonly tally: TreeTally | undefined
  readonly isFinding: boolean
}

/**
 * Counts the scopes for both tabs. During a find the second tab counts only the found paths that
 * hold something; otherwise it gives the size of the whole set. If a find gives two scopes and one
 * of them holds work, the tabs read 2 and 1. Personal scopes are left out of the first count.
 */
function treeTabs({ paths, holdings, tally, isFinding }: TabsGiven) {
  // `paths` may be a set, which has no `filter`, and it can be walked twice below.
  const all = [...paths]
  const withWork = tally?.within ?? holdings.withWork
  return [
    { value: 'all', label: 'org.treeAll', count: all.filter((path) => !holdings.personal.has(path)).length },
    {
      value: 'work',
      label: tally?.withLabel ?? 'org.treeWithWork',
      count: isFinding ? all.filter((path) => withWork.has(path)).length : withWork.size,
    },
  ]
}

function orderEntries(
  { order, onOrderChange, folds }: Pick<ScopeTreePanelProps, 'folds' | 'onOrderChange' | 'order'>,
  t: (key: string) => string,
): readonly MenuEntry[] {
  // Both choices compare with the same `order`, so one of them at most is checked.
  const choice = (label: string, wanted: ScopeOrder) => ({
    label: t(label),
    radio: true,
    checked: order === wanted,
    onSelect: () => onOrderChange(wanted),
  })
  return [
    { heading: t('frame.orderBy') },
    choice('picker.orderName', 'name'),
    choice('picker.orderUpdated', 'updated'),
    { line: true },
    { label: t('org.openAll'), onSelect: folds.openAll },
    { label: t('org.foldAll'), onSelect: folds.foldAll },
  ]
}

/** Arriving at a scope opens the way to it. What the person folds there afterwards stays folded. */
function useFollowing(at: string, { collapsed, toggleCollapsed }: ScopeFolds, isListed: boolean): void {
  // An effect event reads the latest folds without making them a dependency. If the effect ran
  // again when `collapsed` changed, a scope that the person folds would spring open at once. The
  // check comes first because toggling a scope that is already open would fold it.
  const open = useEffectEvent((path: string) => {
    if (collapsed.has(path)) toggleCollapsed(path)
  })
  useEffect(() => {
    // The scope itself is opened too, so arriving at "sales/crm" shows "sales/crm/app" as well.
    // `isListed` is a dependency for the case where the place is known before the tree lists it:
    // the way then opens once it does.
    if (isListed) for (const path of [at, ...ancestorScopes(at)]) open(path)
  }, [at, isListed])
}

/** Scrolls to the current row once for each key, as soon as that row is drawn. */
function useCurrentInSight(rows: { readonly current: HTMLElement | null }, key: string): void {
  const shown = useRef<string>(undefined)
  // There is no dependency list on purpose: the row may be drawn some renders after the key
  // changed, for instance once its parents are unfolded. The key is stored only when a row was
  // found, so until then each render tries again.
  useEffect(() => {
    const row = shown.current === key ? undefined : rows.current?.querySelector('[aria-current]')
    if (!row) return
    shown.current = key
    // With `nearest` a row that is already in view does not move.
    row.scrollIntoView({ block: 'nearest' })
  })
}
