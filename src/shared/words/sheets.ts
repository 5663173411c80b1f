import type { WordRows } from './wordRows.ts'

export const sheetsWords: WordRows = {
  'sheet.deleteChildrenFirst': {
    en: 'Something still lies inside it ({count}). Delete that first.',
    nl: 'Er ligt nog iets in ({count}). Verwijder dat eerst.',
    de: 'Darin liegt noch etwas ({count}). Löschen Sie das zuerst.',
  },
  'sheetClaim.already': {
    en: 'This scope has taken up {name} already.',
    nl: 'Deze scope heeft {name} al opgepakt.',
    de: 'Dieser Bereich hat {name} schon übernommen.',
  },
  'sheetClaim.refused': {
    en: '{name} cannot be taken up here: only functions that a scope above defines can.',
    nl: '{name} kan hier niet worden opgepakt: dat kan alleen met functies die een bovenliggende scope definieert.',
    de: '{name} lässt sich hier nicht übernehmen: Das geht nur mit Funktionen, die ein übergeordneter Bereich definiert.',
  },
}
