import './scopeTree.css'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

import { openRowMenu, RowMenu } from './RowMenu.tsx'

interface RootRowProps {
  readonly name: string
  readonly count: number
  readonly words: string
  readonly quiet: boolean
  readonly current: boolean
  readonly menu: readonly MenuEntry[]
  readonly onHome: () => void
}

/** The organisation, over all its scopes. */
export function RootRow({ name, count, words, quiet, current, menu, onHome }: RootRowProps) {
  return (
    <div
      role="treeitem"
      className="kit-tree__row"
      tabIndex={-1}
      aria-level={1}
      aria-current={current ? 'page' : undefined}
      aria-label={count > 0 ? `${name}, ${count}` : name}
      title={[name, words].filter(Boolean).join('\n')}
      data-quiet={quiet || undefined}
      data-search={name}
      data-guide="org.tree.row"
      onClick={onHome}
      onContextMenu={openRowMenu}
    >
      <span className="kit-tree__fold" />
      <button type="button" className="kit-tree__name" tabIndex={-1} aria-hidden>
        <span className="kit-tree__own">{name}</span>
      </button>
      {count > 0 && <small> {count}</small>}
      <RowMenu name={name} entries={menu} />
    </div>
  )
}
