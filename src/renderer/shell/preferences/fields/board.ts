import type { EditorPreferences } from '../editorPreferences.ts'

/** The settings of the board editor stand at the top of the record, beside all others. */
export type BoardFields = Partial<EditorPreferences>
