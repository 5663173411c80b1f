import { readFile } from 'node:fs/promises'

import { isAbsence } from './failureKeys.ts'

/** What a JSON file holds; nothing where it is missing, damaged or cannot be read. */
export const readJson = (path: string): Promise<unknown> => presentJson(path).catch(() => undefined)

/** The same before a change: a file that is there and cannot be read now must not be taken for an empty one. */
export async function presentJson(path: string): Promise<unknown> {
  const text = await readFile(path, 'utf8').catch((cause: unknown) => {
    if (!isAbsence(cause)) throw cause
  })
  try {
    return text === undefined ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}
