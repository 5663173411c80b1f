import type { DiagramDefinition } from '../kinds/diagram.ts'
import type { Diagram } from '../kinds/workingBoard.ts'

/** What the title block and the status marks of a board are set to; set as a whole. */
const SETTING_FIELDS = [
  'author',
  'client',
  'documentDate',
  'showTitleBlock',
  'aspectConfig',
  'showAspects',
] as const

export type BoardSettings = Pick<DiagramDefinition, 'name' | (typeof SETTING_FIELDS)[number]>

export function settingsOf(board: DiagramDefinition): BoardSettings {
  const set = SETTING_FIELDS.filter((field) => board[field] !== undefined)
  return { name: board.name, ...Object.fromEntries(set.map((field) => [field, board[field]])) }
}

/** A field that the settings do not say is taken off the board. */
export function applySettings(board: Diagram, settings: BoardSettings): Diagram {
  const cleared = new Set<string>(SETTING_FIELDS)
  const rest = Object.entries(board).filter(([field]) => !cleared.has(field))
  const said = settingsOf(settings as DiagramDefinition)
  return { ...(Object.fromEntries(rest) as unknown as Diagram), ...said, name: said.name.trim() }
}
