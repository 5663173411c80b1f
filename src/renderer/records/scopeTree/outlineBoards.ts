import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

type Board = Pick<StoredDiagram, 'applicationElementId' | 'id' | 'kind' | 'members'>

export interface BoardOutline<B> {
  readonly entries: readonly { readonly board: B; readonly under: readonly B[] }[]
  /** Boards of an application that no landscape draws. */
  readonly loose: readonly B[]
}

/** A map beside a sheet shows what the sheet holds, in another way. */
export function isSheetReading<B extends Pick<Board, 'kind'>>(view: B, views: readonly B[]): boolean {
  return view.kind === 'map' && views.some(({ kind }) => kind === 'sheet')
}

/** The boards of a scope as its home lists them: each under the one that it belongs to. */
export function outlineBoards<B extends Board>(boards: readonly B[]): BoardOutline<B> {
  const readings = boards.filter((board) => isSheetReading(board, boards))
  const containers = boards.filter(({ kind }) => kind === 'container')
  const standing = boards.filter((board) => !readings.includes(board) && !containers.includes(board))

  const sheet = standing.find(({ kind }) => kind === 'sheet')
  const landscapeOf = ({ applicationElementId: application }: B) =>
    standing.find(({ kind, members }) => kind === 'layer7' && members.some(({ id }) => id === application))
  return {
    entries: standing.map((board) => ({
      board,
      under: [
        ...(board === sheet ? readings : []),
        ...containers.filter((container) => landscapeOf(container) === board),
      ],
    })),
    loose: containers.filter((container) => !landscapeOf(container)),
  }
}
