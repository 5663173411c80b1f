import type { DiagramKind, StoredDiagram } from '../kinds/diagram.ts'

const BOARD_KINDS: readonly DiagramKind[] = ['layer7', 'container']

/** Boards come before every other view. */
function viewRank(kind: DiagramKind): number {
  return BOARD_KINDS.includes(kind) ? 0 : 1
}

/** The view to open: the preferred one while it stands, else the first board, else the first view. */
export function resolveActive(
  { diagrams }: { readonly diagrams: readonly Pick<StoredDiagram, 'id' | 'kind'>[] },
  preferred?: string,
): string {
  const view =
    diagrams.find(({ id }) => id === preferred) ??
    diagrams.find(({ kind }) => viewRank(kind) === 0) ??
    diagrams[0]
  return view?.id ?? ''
}
