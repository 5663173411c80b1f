import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { isScopeBelow, scopeSegments } from '#renderer/model/kinds/scopePaths.ts'
import type { TypeLink } from '#renderer/model/organisation/servedScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import type { ScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'

import { heldInWords } from './heldInWords.ts'
import type { TreeHoldings } from './holdings.ts'
import { ScopeRow } from './ScopeRow.tsx'
import { TopicTreeRow, type TopicRow } from './TopicTreeRow.tsx'
import { pathWords, rowsOf, type TreeTally, typeWarns } from './treeRows.ts'

export interface ScopeTreeProps {
  readonly tree: ScopeSummary
  readonly folds: Pick<ScopeFolds, 'collapsed' | 'toggleCollapsed'>
  readonly onHome: (path: string) => void
  /** Without entries a row has no menu. */
  readonly menuOf: (scope: ScopeSummary) => readonly MenuEntry[]
  readonly holdings: TreeHoldings
  readonly typeLink?: ((path: string) => TypeLink | undefined) | undefined
  /** The path of the scope that the screen is at. */
  readonly current: string
  readonly onlyWork?: boolean
  /** What a find has found; absent without a find. */
  readonly matching?: ReadonlySet<string> | undefined
  /** The scopes that are there and would not read. */
  readonly unread: ReadonlySet<string>
  readonly topicRows?: ((path: string) => readonly TopicRow[]) | undefined
  /** The find text. */
  readonly asked?: string
  readonly tally?: TreeTally | undefined
}

/** The scopes below the organisation, as rows of a tree that its owner draws around them. */
export function ScopeTree(props: ScopeTreeProps) {
  const { tree, folds, holdings, current, onlyWork = false, matching, unread, asked = '', tally } = props
  const { t } = useStrings()
  const rows = rowsOf(tree, { folded: folds.collapsed, onlyWork, matching, holdings, tally })
  const isFinding = matching !== undefined
  if (rows.length === 0) {
    // A tree may hold only rows: whoever lets people find in it says aloud what was found.
    return (
      <p className="kit-tree__empty" aria-hidden={isFinding || undefined}>
        {t(emptyWords(isFinding, onlyWork))}
      </p>
    )
  }

  const rootDepth = scopeSegments(tree.path).length
  return (
    <div role="presentation" data-guide="org.tree">
      {rows.flatMap((scope, index) => {
        const { path } = scope
        const depth = isFinding ? 0 : scopeSegments(path).length - rootDepth
        const topics = isFinding || onlyWork ? [] : (props.topicRows?.(path) ?? [])
        const shut = folds.collapsed.has(path)
        const isFoldable = !isFinding && !onlyWork && scope.children.length + topics.length > 0
        return [
          !isFinding && beginsPersonal(rows, index, holdings.personal) && (
            <hr key={`rule ${path}`} aria-hidden className="kit-tree__rule" />
          ),
          <ScopeRow
            key={path}
            scope={scope}
            depth={depth}
            shut={isFoldable ? shut : undefined}
            onFold={() => folds.toggleCollapsed(path)}
            {...countOf(path, holdings, tally, (held) => heldInWords(held, t))}
            warns={typeWarns(props.typeLink?.(path))}
            unread={unread.has(path)}
            current={path === current}
            above={isFinding ? pathWords(tree, path) : ''}
            asked={asked}
            opensByEnter={isFinding && index === 0}
            menu={unread.has(path) ? [] : props.menuOf(scope)}
            onHome={props.onHome}
          />,
          ...(shut ? [] : topics).map((topic) => (
            <TopicTreeRow
              key={`${path} ${topic.path}`}
              topic={topic}
              depth={depth + 1}
              onHome={props.onHome}
            />
          )),
        ]
      })}
    </div>
  )
}

function emptyWords(isFinding: boolean, onlyWork: boolean): string {
  if (isFinding) return 'frame.findNothing'
  return onlyWork ? 'org.treeNoWork' : 'org.treeEmpty'
}

/** What a row counts, and what is said of it: the tally's own where a page counts one kind. */
export function countOf(
  path: string,
  holdings: TreeHoldings,
  tally: TreeTally | undefined,
  inWords: (held: ReturnType<TreeHoldings['all']>) => string,
) {
  if (!tally) {
    const count = holdings.work(path)
    return { count, words: inWords(holdings.all(path)), quiet: count === 0 }
  }
  const count = tally.own(path)
  return { count, words: count > 0 ? tally.words(count) : '', quiet: !tally.within.has(path) }
}

/** Personal scopes follow those of the organisation; a rule stands where they begin. */
function beginsPersonal(
  rows: readonly ScopeSummary[],
  index: number,
  personal: TreeHoldings['personal'],
): boolean {
  const before = rows[index - 1]
  const scope = rows[index]
  if (!scope?.personal || !before) return false
  return !personal.has(before.path) && !isScopeBelow(scope.path, before.path)
}
