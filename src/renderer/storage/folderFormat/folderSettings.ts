import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'

import { jsonRecordIn } from './jsonIn.ts'

export interface FolderSettings {
  /** How the organisation was called before its name stood in the header of its scope. */
  readonly legacyOrganisationName?: string
}

export function readFolderSettings(text: string | undefined): FolderSettings {
  const organisation = jsonRecordIn(text)?.organisation
  const name = isPlainRecord(organisation) && isText(organisation.name) ? organisation.name.trim() : ''
  return name === '' ? {} : { legacyOrganisationName: name }
}
