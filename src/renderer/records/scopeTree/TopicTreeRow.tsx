import './scopeTree.css'
import type { CSSProperties } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** A topic that matters to the scope under which it is listed. */
export interface TopicRow {
  readonly path: string
  readonly name: string
}

interface TopicTreeRowProps {
  readonly topic: TopicRow
  readonly depth: number
  readonly onHome: (path: string) => void
}

export function TopicTreeRow({ topic: { path, name }, depth, onHome }: TopicTreeRowProps) {
  const { t } = useStrings()
  const said = t('org.treeTopicRow', { name })
  return (
    <div
      role="treeitem"
      className="kit-tree__row"
      style={{ '--depth': depth } as CSSProperties}
      tabIndex={-1}
      aria-level={depth + 1}
      aria-label={said}
      title={said}
      data-topic
      data-search={name}
      onClick={() => onHome(path)}
    >
      <span className="kit-tree__fold" />
      <span className="kit-tree__name">
        <span className="kit-tree__own">↗ {name}</span>
      </span>
      <span className="kit-tree__more" />
    </div>
  )
}
