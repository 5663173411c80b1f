import { readFile } from 'node:fs/promises'
import { extname, isAbsolute, relative, resolve, sep } from 'node:path'

export interface ServedFolder {
  readonly folder: string
  /** Content types by lower-case file extension. */
  readonly types: Readonly<Record<string, string>>
  readonly policy: () => string
  /** Rewrites a file on its way out. */
  readonly written?: (path: string, bytes: Uint8Array<ArrayBuffer>) => Uint8Array<ArrayBuffer> | string
}

/** Answers the file that an address names inside the folder; a failure becomes a plain answer, never an error. */
export async function fileResponse(served: ServedFolder, address: string): Promise<Response> {
  const { host, pathname } = new URL(address)
  if (host !== 'local') return refusal(404, 'not found')

  const file = locateWithin(served.folder, pathname)
  if (file === undefined) return refusal(403, 'forbidden')

  const bytes = await readFile(file).catch(() => undefined)
  if (bytes === undefined) return refusal(404, 'not found')

  return new Response(served.written?.(file, bytes) ?? bytes, {
    headers: {
      'Content-Type': served.types[extname(file).toLowerCase()] ?? 'application/octet-stream',
      'Content-Security-Policy': served.policy(),
      'X-Content-Type-Options': 'nosniff',
    },
  })
}

/** Nothing when the path leads out of the folder or cannot be decoded. */
function locateWithin(folder: string, path: string): string | undefined {
  try {
    const decoded = decodeURIComponent(path)
    const file = resolve(folder, `.${decoded.endsWith('/') ? `${decoded}index.html` : decoded}`)
    const within = relative(folder, file)
    return within === '' || within.split(sep)[0] === '..' || isAbsolute(within) ? undefined : file
  } catch {
    return undefined
  }
}

function refusal(status: number, body: string): Response {
  return new Response(body, { status, headers: { 'Content-Type': 'text/plain' } })
}
