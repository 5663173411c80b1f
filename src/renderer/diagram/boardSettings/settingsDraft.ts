import type { BoardSettings } from '#renderer/model/boards/boardSettings.ts'
import type { AspectColumn, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { DEFAULT_ASPECT_CONFIG, normaliseAspectConfig } from '#renderer/model/technology/aspectColumns.ts'
import { settledAspectKeys } from '#renderer/model/technology/settledAspectKeys.ts'

/** The settings of a board while they are written. */
export interface SettingsDraft {
  readonly name: string
  readonly author: string
  readonly client: string
  readonly documentDate: string
  readonly showTitleBlock: boolean
  /** Kept also while the board hides them. */
  readonly columns: readonly AspectColumn[]
  readonly showAspects: boolean
  /** The keys of the columns that were added here. */
  readonly fresh: ReadonlySet<string>
}

export function draftOf(board: StoredDiagram): SettingsDraft {
  const { name, author = '', client = '', documentDate = '', aspectConfig = DEFAULT_ASPECT_CONFIG } = board
  return {
    name,
    author,
    client,
    documentDate,
    showTitleBlock: board.showTitleBlock !== false,
    columns: aspectConfig,
    showAspects: board.showAspects !== false,
    fresh: new Set(),
  }
}

/** What a board of that kind is set to; what is left out is cleared. */
export function settingsSaid(draft: SettingsDraft, kind: StoredDiagram['kind']): BoardSettings {
  const { author, client, documentDate } = draft
  const typed = Object.entries({ author, client, documentDate })
    .map(([field, text]) => [field, text.trim()])
    .filter(([, text]) => text !== '')
  return {
    name: draft.name.trim(),
    ...Object.fromEntries(typed),
    ...(!draft.showTitleBlock && { showTitleBlock: false }),
    ...(kind === 'layer7' && {
      aspectConfig: normaliseAspectConfig(settledAspectKeys(draft.columns, draft.fresh)),
      ...(!draft.showAspects && { showAspects: false }),
    }),
  }
}
