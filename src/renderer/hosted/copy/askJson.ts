import type { AskedServer } from './ask.ts'

export interface JsonAnswer {
  readonly ok: boolean
  /** Absent where nothing has answered, and then there is a cause. */
  readonly status?: number
  readonly cause?: unknown
  /** Absent where it is not JSON. */
  readonly body?: unknown
}

/** Reads what a server says, or tells it something. It never fails: whoever asks has an answer for each outcome. */
export async function askJson(
  { origin, fetch = globalThis.fetch }: Pick<AskedServer, 'fetch' | 'origin'>,
  route: string,
  told?: object,
): Promise<JsonAnswer> {
  const accept = 'application/json'
  try {
    const answer = await fetch(origin + route, {
      credentials: 'include',
      ...(told
        ? { method: 'POST', headers: { accept, 'content-type': accept }, body: JSON.stringify(told) }
        : { headers: { accept } }),
    })
    const { ok, status } = answer
    return { ok, status, body: await answer.json().catch(() => undefined) }
  } catch (cause) {
    return { ok: false, cause }
  }
}
