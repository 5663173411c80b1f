import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

import { plainText } from './plainText.ts'

/** What a JSON file holds; nothing where it is not there or does not parse. */
export function jsonIn(text: string | undefined): unknown {
  if (text === undefined) return undefined
  try {
    return JSON.parse(plainText(text))
  } catch {
    return undefined
  }
}

export function jsonRecordIn(text: string | undefined): { readonly [field: string]: unknown } | undefined {
  const value = jsonIn(text)
  return isPlainRecord(value) ? value : undefined
}
