import type { Point } from '#renderer/geometry/rectangles.ts'
import { byId } from '#shared/order.ts'

import { cancellable, workerFor } from '../layoutEngine.ts'
import { refuseTooMany } from '../layoutRefused.ts'
import type { GridBoard } from './gridBoard.ts'
import { gridLayout } from './gridSearch.ts'

type Places = ReturnType<typeof gridLayout>

let startWorker: (() => Worker) | undefined

/** How the page starts a worker for a search; without one it runs in the thread itself. */
export function configureGridWorker(factory: (() => Worker) | undefined): void {
  startWorker = factory
}

/** The middle of each card; nothing where no canvas can hold them. The order in which the board is told doesn't matter. */
export async function layoutGrid(board: GridBoard): Promise<ReadonlyMap<string, Point> | undefined> {
  refuseTooMany(board.cards.length + board.beside.length)
  const inOrder = {
    ...board,
    cards: board.cards.toSorted((a, b) => byId(a.id, b.id)),
    beside: board.beside.toSorted((a, b) => byId(a.id, b.id)),
    lines: board.lines.toSorted((a, b) => byId(a.source, b.source) || byId(a.target, b.target)),
  }
  return cancellable((run) =>
    startWorker ? answerOf(workerFor(run, startWorker), inOrder) : inThisThread(run, inOrder),
  )
}

async function inThisThread({ signal }: AbortController, board: GridBoard): Promise<Places> {
  // Nobody could cancel it once it runs.
  await new Promise((begin) => setTimeout(begin))
  signal.throwIfAborted()
  return gridLayout(board)
}

function answerOf(worker: Worker, board: GridBoard): Promise<Places> {
  return new Promise((resolve) => {
    worker.addEventListener('message', ({ data }: MessageEvent<Places>) => resolve(data))
    worker.postMessage(board)
  })
}
