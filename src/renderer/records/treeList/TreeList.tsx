import '../scopeTree/scopeTree.css'
import { type CSSProperties, type KeyboardEvent, useRef } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { idOf, rowKey } from '#renderer/kit/list/listKeys.ts'
import { useFollowSelected, useRovingFocus } from '#renderer/kit/list/useRovingFocus.ts'

import { treeMove, type TreeNode, type TreeRow, treeRows } from './treeRows.ts'

interface TreeListProps {
  readonly label: string
  readonly className: string
  readonly nodes: readonly TreeNode[]
  readonly selected: string | undefined
  readonly onSelect: (id: string) => void
  readonly isOpen: (id: string) => boolean
  readonly onTurn: (id: string, isOpen: boolean) => void
  /** For a press on the caret, where that does more than turn the row. */
  readonly onCaret?: (id: string, isOpen: boolean) => void
  /** Keeps the selected row in sight, for what is selected elsewhere too. */
  readonly follows?: boolean
  readonly 'data-guide'?: string
}

/** A tree to choose from; it is one tab stop. */
export function TreeList(tree: TreeListProps) {
  const { nodes, selected, onSelect, isOpen, onTurn, onCaret = onTurn, follows = false } = tree
  const list = useRef<HTMLDivElement>(null)
  const rows = treeRows(nodes, isOpen)
  const keys = rows.map(({ id }) => rowKey(id))
  const roving = useRovingFocus(list, keys, selected && rowKey(selected))
  useFollowSelected(list, follows ? selected : undefined)

  function act(press: KeyboardEvent) {
    const at = rows.findIndex(({ id }) => id === idOf(roving.stop ?? ''))
    const move = treeMove(press.key, rows, at)
    if (!move) return
    claimKey(press)
    if ('turn' in move) onTurn(move.turn, move.isOpen)
    else if ('select' in move) onSelect(move.select)
    else roving.focusKey(rowKey(move.focus))
  }
  return (
    <div
      ref={list}
      role="tree"
      aria-label={tree.label}
      className={tree.className}
      data-guide={tree['data-guide']}
      onFocus={roving.onFocus}
      onBlur={roving.onBlur}
      onKeyDown={act}
    >
      {rows.map((row) => (
        <Row
          key={row.id}
          row={row}
          isSelected={row.id === selected}
          isStop={rowKey(row.id) === roving.stop}
          onSelect={onSelect}
          onCaret={onCaret}
        />
      ))}
    </div>
  )
}

interface RowProps {
  readonly row: TreeRow
  readonly isSelected: boolean
  readonly isStop: boolean
  readonly onSelect: (id: string) => void
  readonly onCaret: (id: string, isOpen: boolean) => void
}

function Row({ row, isSelected, isStop, onSelect, onCaret }: RowProps) {
  const { t } = useStrings()
  const { id, label, note, count, depth, isOpen } = row
  return (
    <div
      role="treeitem"
      className="kit-tree__row"
      style={{ '--depth': depth } as CSSProperties}
      tabIndex={isStop ? 0 : -1}
      aria-level={depth + 1}
      aria-expanded={isOpen}
      aria-selected={isSelected}
      aria-current={isSelected || undefined}
      aria-label={[label, note].filter(Boolean).join(', ')}
      data-strong={depth === 0 || undefined}
      title={label}
      data-key={rowKey(id)}
      onClick={() => onSelect(id)}
    >
      {isOpen === undefined ? (
        <span className="kit-tree__fold" />
      ) : (
        <button
          type="button"
          className="kit-tree__fold"
          tabIndex={-1}
          aria-label={t(isOpen ? 'org.collapse' : 'org.expand', { name: label })}
          onClick={(press) => {
            press.stopPropagation()
            onCaret(id, !isOpen)
          }}
        >
          <CaretIcon />
        </button>
      )}
      <span className="kit-tree__name" aria-hidden>
        <span className="kit-tree__own">{label}</span>
      </span>
      {note && <em aria-hidden>{note}</em>}
      {count !== undefined && <small aria-hidden>{count}</small>}
    </div>
  )
}
