import { readFile } from 'node:fs/promises'

export type JsonRecord = Readonly<Record<string, unknown>>

/** A record from a file or a page by its own fields, whatever their names; anything else reads as an empty one. */
export const recordOf = (value: unknown): JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? { __proto__: null, ...value } : {}

/** What a JSON file holds; nothing where it is missing or damaged. */
export const readJson = (path: string): Promise<unknown> =>
  readFile(path, 'utf8').then(
    (text) => parsed(text),
    () => undefined,
  )

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
