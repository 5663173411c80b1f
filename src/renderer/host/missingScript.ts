/** The page's loader fires it when a script or style that the page wants later would not load. */
export const STALE_SCRIPTS_EVENT = 'vite:preloadError'

const SCRIPT = /(?:https?:\/\/|\/)[^\s"']*?\.(?:m?js|css)(?:\?[^\s"']*)?(?=$|[\s"'])/

/** The address that a failed load names in its message. */
export function scriptNamedBy(event: Event): string | undefined {
  const payload: unknown = Reflect.get(event, 'payload')
  const message = payload instanceof Error ? payload.message : payload
  return typeof message === 'string' ? SCRIPT.exec(message)?.[0] : undefined
}

/** Whether the server no longer has it. A server that does not answer may still have it. */
export async function scriptIsGone(address: string): Promise<boolean> {
  const answer = await fetch(address, { method: 'HEAD', cache: 'no-store', credentials: 'same-origin' })
  return answer.status === 404 || answer.status === 410
}

/** The script that the page began with. */
export function pageEntry(): string | undefined {
  return document.querySelector<HTMLScriptElement>('script[type="module"][src]')?.src
}
