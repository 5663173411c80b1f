import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import type { OpenedWorkingFile, WorkingFileRefused } from '#renderer/model/repositories/interchange.ts'
import { type StoredScope, isStoredScope } from '#renderer/model/scopes/scopeSummary.ts'
import { recordIn } from '#shared/files/jsonRecord.ts'

import { migrateSnapshot } from '../browser/migrateSnapshot.ts'
import { textFromBytes } from '../folderFormat/folderFile.ts'
import { scopeFiles } from '../folderFormat/scopeFiles.ts'
import { scopeFromFolder } from '../folderFormat/scopeFromFolder.ts'
import { NO_VIEWS, UNKNOWN_FILE } from './refusedFile.ts'

/** The one scope that a JSON document holds. */
export function openDocument(bytes: Uint8Array, at: string): OpenedWorkingFile | WorkingFileRefused {
  const document = recordIn(textFromBytes(bytes))
  if (!isStoredScope(document)) return UNKNOWN_FILE
  if (document.model.diagrams.length === 0) return NO_VIEWS

  const top = checked({ ...document, path: at })
  return top ? { top, rest: [], unopened: [] } : UNKNOWN_FILE
}

/** The scope as far as its records hold: the readers of scope folders check each of them. */
function checked({ path, model, activeDiagramId, logoLibrary }: StoredScope): StoredScope | undefined {
  const logos: readonly unknown[] = Array.isArray(logoLibrary) ? logoLibrary : []
  const scope = {
    path,
    model,
    activeDiagramId: isText(activeDiagramId) ? activeDiagramId : '',
    logoLibrary: logos.filter(isLogo),
  }
  try {
    const folder = scopeFromFolder(scopeFiles(migrateSnapshot(scope)), path)
    return folder?.unreadable ? undefined : folder
  } catch {
    return undefined
  }
}

function isLogo(row: unknown): row is StoredScope['logoLibrary'][number] {
  return isPlainRecord(row) && isText(row.key) && isText(row.label) && isText(row.url)
}
