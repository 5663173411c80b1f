import { WORKING_FILE_TYPE } from './scopeFormatVersion.ts'

/** The name that the text of a scope's header gives it. */
export function scopeNameIn(header: string | undefined): string | undefined {
  const { type = WORKING_FILE_TYPE, name } = fieldsIn(header)
  return (type === WORKING_FILE_TYPE && typeof name === 'string' && name.trim()) || undefined
}

function fieldsIn(text = ''): { readonly type?: unknown; readonly name?: unknown } {
  try {
    const value: unknown = JSON.parse(text)
    return typeof value === 'object' && value !== null && !Array.isArray(value) ? value : {}
  } catch {
    return {}
  }
}
