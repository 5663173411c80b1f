import '#renderer/records/scopeTree/scopeTree.css'
import { type CSSProperties, type KeyboardEvent, useRef, useState } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

import { treeMove, type TreeNode, type TreeRow, treeRows } from './treeRows.ts'

interface TreeListProps {
  readonly label: string
  readonly nodes: readonly TreeNode[]
  readonly selected: string | undefined
  readonly onSelect: (id: string) => void
  readonly open: ReadonlySet<string>
  readonly onOpen: (id: string, isOpen: boolean) => void
  readonly 'data-guide'?: string
}

/** A tree to choose from; it is one tab stop. */
export function TreeList(tree: TreeListProps) {
  const { nodes, selected, onSelect, open, onOpen } = tree
  const list = useRef<HTMLDivElement>(null)
  const [focused, setFocused] = useState<string>()
  const rows = treeRows(nodes, open)
  const stop = [focused, selected].find((id) => rows.some((row) => row.id === id)) ?? rows[0]?.id

  function act(press: KeyboardEvent) {
    const move = treeMove(
      press.key,
      rows,
      rows.findIndex(({ id }) => id === stop),
      open,
    )
    if (!move) return
    claimKey(press)
    if ('turn' in move) onOpen(move.turn, move.isOpen)
    else if ('select' in move) onSelect(move.select)
    else {
      const to = rows.findIndex(({ id }) => id === move.focus)
      list.current?.querySelectorAll<HTMLElement>('[role="treeitem"]')[to]?.focus()
    }
  }
  return (
    <div
      ref={list}
      role="tree"
      aria-label={tree.label}
      className="operating-tree"
      data-guide={tree['data-guide']}
      onKeyDown={act}
    >
      {rows.map((row) => (
        <Row
          key={row.id}
          row={row}
          isOpen={row.children && open.has(row.id)}
          isSelected={row.id === selected}
          isStop={row.id === stop}
          onFocus={() => setFocused(row.id)}
          onSelect={() => onSelect(row.id)}
          onOpen={(isOpen) => onOpen(row.id, isOpen)}
        />
      ))}
    </div>
  )
}

interface RowProps {
  readonly row: TreeRow
  /** Nothing for a row without others in it. */
  readonly isOpen: boolean | undefined
  readonly isSelected: boolean
  readonly isStop: boolean
  readonly onFocus: () => void
  readonly onSelect: () => void
  readonly onOpen: (isOpen: boolean) => void
}

function Row({ row, isOpen, isSelected, isStop, onFocus, onSelect, onOpen }: RowProps) {
  const { label, note, count, depth } = row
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
      data-strong={depth === 0 || undefined}
      title={label}
      onFocus={onFocus}
      onClick={onSelect}
    >
      <span
        className="kit-tree__fold"
        onClick={(press) => {
          if (isOpen === undefined) return
          press.stopPropagation()
          onOpen(!isOpen)
        }}
      >
        {isOpen !== undefined && <CaretIcon />}
      </span>
      <span className="kit-tree__name">
        <span className="kit-tree__own">{label}</span>
      </span>
      {note && <em>{note}</em>}
      {count !== undefined && <small>{count}</small>}
    </div>
  )
}
