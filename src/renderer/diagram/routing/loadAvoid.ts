import type { Avoid } from 'libavoid-js'

let address: string | undefined
let loading: Promise<Avoid> | undefined

/** Where a page serves the compiled library; only the first load asks. */
export function loadAvoidFrom(file: string): void {
  address = file
}

/**
 * The library, loaded once for this thread, and anew for whoever hands in the one that has aborted. A failed load is
 * tried again by the next caller.
 */
export async function loadAvoid(aborted?: Avoid): Promise<Avoid> {
  const loaded = await (loading ??= load())
  if (loaded !== aborted) return loaded
  loading = load()
  return loading
}

async function load(): Promise<Avoid> {
  try {
    const { AvoidLib } = await import('libavoid-js')
    // It would keep the instance that it has.
    AvoidLib.avoidLib = undefined
    await AvoidLib.load(address)
    return AvoidLib.getInstance()
  } catch (cause) {
    loading = undefined
    throw cause
  }
}
