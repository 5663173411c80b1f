import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import { plainText } from './plainText.ts'

/** Whoever walks through what was read calls itself once for each level, and has only so much room for that. */
const MOST_LEVELS = 200

/** What a JSON file holds; nothing where it is not there, does not parse or is nested without end. */
export function jsonIn(text: string | undefined): unknown {
  if (text === undefined) return undefined
  try {
    const content: unknown = JSON.parse(plainText(text))
    return isTooDeep(content) ? undefined : content
  } catch {
    return undefined
  }
}

function isTooDeep(content: unknown): boolean {
  let level = [content]
  for (let depth = 0; level.length > 0; depth += 1) {
    if (depth > MOST_LEVELS) return true
    const below: unknown[] = []
    for (const value of level) {
      if (typeof value !== 'object' || value === null) continue
      for (const held of Object.values(value)) if (typeof held === 'object') below.push(held)
    }
    level = below
  }
  return false
}

export function jsonRecordIn(text: string | undefined): { readonly [field: string]: unknown } | undefined {
  const value = jsonIn(text)
  return isPlainRecord(value) ? value : undefined
}
