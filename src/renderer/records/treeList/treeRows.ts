export interface TreeNode {
  readonly id: string
  readonly label: string
  /** What is wrong with it, in a word or two. */
  readonly note?: string
  readonly count?: number | undefined
  readonly children?: readonly TreeNode[]
}

export interface TreeRow extends TreeNode {
  readonly depth: number
  readonly parent: string | undefined
  /** Absent for a row without others in it. */
  readonly isOpen: boolean | undefined
}

/** The rows that show, each with what lies in it right below. */
export function treeRows(
  nodes: readonly TreeNode[],
  open: (id: string) => boolean,
  depth = 0,
  parent?: string,
): TreeRow[] {
  return nodes.flatMap((node) => {
    const { id, children = [] } = node
    const isOpen = children.length > 0 ? open(id) : undefined
    return [{ ...node, depth, parent, isOpen }, ...(isOpen ? treeRows(children, open, depth + 1, id) : [])]
  })
}

/** What a key does in a tree, from the row with the focus. */
export type TreeMove =
  | { readonly focus: string }
  | { readonly turn: string; readonly isOpen: boolean }
  | { readonly select: string }

export function treeMove(key: string, rows: readonly TreeRow[], at: number): TreeMove | undefined {
  const row = rows[at]
  if (!row) return undefined
  const { id, isOpen, parent = id } = row
  const to = (index: number) => ({ focus: rows[Math.max(0, Math.min(index, rows.length - 1))]!.id })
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
      return isOpen === false ? { turn: id, isOpen: true } : to(isOpen ? at + 1 : at)
    case 'ArrowLeft':
      return isOpen ? { turn: id, isOpen: false } : { focus: parent }
    case 'Enter':
    case ' ':
      return { select: id }
    default:
      return undefined
  }
}
