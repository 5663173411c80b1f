/*
 * Runs the grid search off the sender's thread, answering each board with one message.
 */
import type { GridBoard } from './gridBoard.ts'
import { gridLayout } from './gridSearch.ts'

addEventListener('message', ({ data: board }: MessageEvent<GridBoard>) => postMessage(gridLayout(board)))
