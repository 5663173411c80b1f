import type { Avoid } from 'libavoid-js'

let address: string | undefined
let loading: Promise<Avoid> | undefined

/** Where a page serves the compiled library; only the first load asks. */
export function loadAvoidFrom(file: string): void {
  address = file
}

/** The library, loaded once for this thread; a failed load is tried again by the next caller. */
export function loadAvoid(): Promise<Avoid> {
  const load = async () => {
    const { AvoidLib } = await import('libavoid-js')
    await AvoidLib.load(address)
    return AvoidLib.getInstance()
  }
  loading ??= load().catch((cause: unknown) => {
    loading = undefined
    throw cause
  })
  return loading
}
