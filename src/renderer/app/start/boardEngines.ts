import elkWorker from 'elkjs/lib/elk-worker.min.js?url'
import wasm from 'libavoid-wasm?url'

import { configureGridWorker } from '#renderer/diagram/layout/grid/layoutGrid.ts'
import { configureElkWorker } from '#renderer/diagram/layout/layoutEngine.ts'
import { configureLibavoidWasm, configureLibavoidWorker } from '#renderer/diagram/routing/routingClient.ts'
import { registerLogoPack } from '#renderer/kit/logos/logoCatalogue.ts'
import { RAIL_PACK } from '#renderer/kit/logos/railPack.ts'

/** What boards are laid out and drawn with; it comes with the first scope that opens. */
export function startBoardEngines(): void {
  registerLogoPack(RAIL_PACK)
  configureLibavoidWasm(new URL(wasm, import.meta.url).href)
  configureLibavoidWorker(
    () => new Worker(new URL('../../diagram/routing/routing.worker.ts', import.meta.url), { type: 'module' }),
  )
  configureElkWorker(() => new Worker(new URL(elkWorker, import.meta.url)))
  configureGridWorker(
    () =>
      new Worker(new URL('../../diagram/layout/grid/grid.worker.ts', import.meta.url), { type: 'module' }),
  )
}
