export type JsonRecord = Readonly<Record<string, unknown>>

/** A record from outside by its own fields, whatever their names; anything else reads as an empty one. */
export const recordOf = (value: unknown): JsonRecord =>
  isRecord(value) ? ({ __proto__: null, ...value } as JsonRecord) : {}

/** The record that a JSON text holds; nothing where it holds none. */
export function recordIn(text: string | undefined): JsonRecord | undefined {
  try {
    // Trimming also takes away the mark that some editors put before a text.
    const value: unknown = JSON.parse(text?.trim() ?? '')
    return isRecord(value) ? recordOf(value) : undefined
  } catch {
    return undefined
  }
}

export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
