import { recordIn } from './jsonRecord.ts'
import { WORKING_FILE_TYPE } from './scopeFormatVersion.ts'

/** The name that the text of a scope's header gives it. */
export function scopeNameIn(header: string | undefined): string | undefined {
  const { type = WORKING_FILE_TYPE, name } = recordIn(header) ?? {}
  return (type === WORKING_FILE_TYPE && typeof name === 'string' && name.trim()) || undefined
}
