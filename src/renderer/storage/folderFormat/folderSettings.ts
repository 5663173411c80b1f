import { recordIn, recordOf } from '#shared/files/jsonRecord.ts'

export interface FolderSettings {
  /** How the organisation was called before its name stood in the header of its scope. */
  readonly legacyOrganisationName?: string
}

export function readFolderSettings(text: string | undefined): FolderSettings {
  const { name } = recordOf(recordIn(text)?.organisation)
  const trimmed = typeof name === 'string' ? name.trim() : ''
  return trimmed === '' ? {} : { legacyOrganisationName: trimmed }
}
