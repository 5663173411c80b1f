import type { WordRows } from './wordRows.ts'

/** Keys of inspector, diagramSettings, export, dialog. */
export const inspectorWords: WordRows = {
  'dialog.deleteComponentsFirst': {
    en: 'This application still has components. Delete them first, or together with it.',
    nl: 'Deze applicatie heeft nog componenten. Verwijder die eerst, of samen met de applicatie.',
    de: 'Diese Anwendung hat noch Komponenten. Löschen Sie diese zuerst oder zusammen mit ihr.',
  },
}
