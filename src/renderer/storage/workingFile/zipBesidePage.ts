import { zipSync } from 'fflate'

export type ZipAsked = Parameters<typeof zipSync>

/** Zips where it does not hold up the window: for a large organisation it takes seconds. */
export async function zipBesidePage(...asked: ZipAsked): Promise<Uint8Array> {
  if (typeof Worker === 'undefined') return zipSync(...asked)

  const worker = new Worker(new URL('./zip.worker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise<Uint8Array>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Uint8Array>) => resolve(data)
      worker.onerror = (failure) => {
        // Whoever asked says so. Else the page would say too, over that, that something went wrong somewhere.
        failure.preventDefault()
        reject(new Error(failure.message))
      }
      worker.postMessage(asked)
    })
  } finally {
    worker.terminate()
  }
}
