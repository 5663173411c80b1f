export interface TreeNode {
  readonly id: string
  readonly label: string
  /** What is wrong with it, in a word or two. */
  readonly note?: string
  readonly count?: number
  readonly children?: readonly TreeNode[]
}

export interface TreeRow extends TreeNode {
  readonly depth: number
  readonly parent: string | undefined
}

/** The rows that show, each with what lies in it right below. */
export function treeRows(
  nodes: readonly TreeNode[],
  open: ReadonlySet<string>,
  depth = 0,
  parent?: string,
): TreeRow[] {
  return nodes.flatMap((node) => [
    { ...node, depth, parent },
    ...(node.children && open.has(node.id) ? treeRows(node.children, open, depth + 1, node.id) : []),
  ])
}

/** What a key does in a tree, from the row with the focus. */
export type TreeMove =
  | { readonly focus: string }
  | { readonly turn: string; readonly isOpen: boolean }
  | { readonly select: string }

export function treeMove(
  key: string,
  rows: readonly TreeRow[],
  at: number,
  open: ReadonlySet<string>,
): TreeMove | undefined {
  const row = rows[at]
  if (!row) return undefined
  const to = (index: number) => ({ focus: rows[Math.max(0, Math.min(index, rows.length - 1))]!.id })
  const isOpen = open.has(row.id)
  switch (key) {
    case 'ArrowDown':
      return to(at + 1)
    case 'ArrowUp':
      return to(at - 1)
    case 'Home':
      return to(0)
    case 'End':
      return to(rows.length - 1)
    case 'ArrowRight':
      return row.children && !isOpen ? { turn: row.id, isOpen: true } : to(at + (row.children ? 1 : 0))
    case 'ArrowLeft':
      return row.children && isOpen ? { turn: row.id, isOpen: false } : { focus: row.parent ?? row.id }
    case 'Enter':
    case ' ':
      return { select: row.id }
    default:
      return undefined
  }
}
