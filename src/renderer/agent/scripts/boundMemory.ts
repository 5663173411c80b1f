import type { QuickJSWASMModule } from 'quickjs-emscripten-core'

export interface BoundMemory {
  /** More was asked for than there may be. What the engine does from then on is not to be relied on. */
  isFull(): boolean
}

/** Lets the memory of an engine grow so far. Its own limit counts the allocations, and not how large each is. */
export function boundMemory(engine: QuickJSWASMModule, mostBytes: number): BoundMemory {
  const memory = engine.getWasmMemory()
  const grow = memory.grow.bind(memory)
  let isFull = false
  memory.grow = (pages) => {
    if (memory.buffer.byteLength + pages * PAGE_BYTES <= mostBytes) return grow(pages)
    isFull = true
    // The engine takes it as out of memory, and throws that in the script.
    throw new RangeError('the memory of the engine is full')
  }
  return { isFull: () => isFull }
}

const PAGE_BYTES = 65_536
