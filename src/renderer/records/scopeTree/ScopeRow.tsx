import './scopeTree.css'
import type { CSSProperties, MouseEvent } from 'react'

import { CaretIcon, LockIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'

import { markedName } from './markedName.ts'
import { openRowMenu, RowMenu } from './RowMenu.tsx'
import { rowSaid } from './treeRows.ts'
import { whenChanged } from './whenChanged.ts'

export interface ScopeRowProps {
  readonly scope: ScopeSummary
  readonly depth: number
  /** Whether the branch is folded; absent where the row does not fold. */
  readonly shut: boolean | undefined
  readonly onFold: () => void
  readonly count: number
  /** What is counted, in words. */
  readonly words: string
  readonly quiet: boolean
  readonly warns: boolean
  readonly unread: boolean
  readonly current: boolean
  /** The names of the scopes above, for a row out of its place in the tree. */
  readonly above: string
  readonly asked: string
  readonly opensByEnter: boolean
  readonly menu: readonly MenuEntry[]
  readonly onHome: (path: string) => void
}

export function ScopeRow(props: ScopeRowProps) {
  const { scope, depth, shut, count, words, warns, unread, above, menu, onHome } = props
  const { t, language } = useStrings()
  const { path, name } = scope
  const personal = scope.personal === true
  const named = above ? `${above} / ${name}` : name
  const about = unread
    ? t('org.notReadTip')
    : [words, whenChanged(scope.updatedAt, language, t)].filter(Boolean).join(' · ')

  const fold = (press: MouseEvent) => {
    press.stopPropagation()
    props.onFold()
  }
  return (
    <div
      role="treeitem"
      className="kit-tree__row"
      style={{ '--depth': depth } as CSSProperties}
      tabIndex={-1}
      aria-level={depth + 1}
      aria-expanded={shut === undefined ? undefined : !shut}
      aria-current={props.current ? 'page' : undefined}
      aria-disabled={unread || undefined}
      aria-label={rowSaid({ named, personal, warns, unread, count }, t)}
      title={[named, personal && t('org.treePersonal'), about].filter(Boolean).join('\n')}
      data-quiet={props.quiet || undefined}
      data-enter={props.opensByEnter || undefined}
      data-search={name}
      data-guide="org.tree.row"
      onClick={unread ? undefined : () => onHome(path)}
      onContextMenu={openRowMenu}
    >
      {shut === undefined ? (
        <span className="kit-tree__fold" />
      ) : (
        <button
          type="button"
          className="kit-tree__fold"
          tabIndex={-1}
          aria-label={t(shut ? 'org.expand' : 'org.collapse', { name })}
          onClick={fold}
        >
          <CaretIcon />
        </button>
      )}
      <button type="button" className="kit-tree__name" tabIndex={-1} aria-hidden disabled={unread}>
        {above && <span className="kit-tree__above">{above} / </span>}
        <Marked name={name} asked={props.asked} />
      </button>
      {personal && (
        <span role="img" aria-label={t('org.treePersonal')} className="kit-tree__lock">
          <LockIcon />
        </span>
      )}
      {warns && (
        <span className="kit-tree__warns" title={t('org.typeMismatchTip')}>
          <Mark kind="review" size={12} />
          {t('org.typeMismatch')}
        </span>
      )}
      {unread ? <small> {t('org.notRead')}</small> : count > 0 && <small> {count}</small>}
      <RowMenu name={name} entries={menu} />
    </div>
  )
}

function Marked({ name, asked }: { name: string; asked: string }) {
  const { before, found, after } = markedName(name, asked)
  return (
    <span className="kit-tree__own">
      {before}
      {found && <mark>{found}</mark>}
      {after}
    </span>
  )
}
