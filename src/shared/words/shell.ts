import type { WordRows } from './wordRows.ts'

export const shellWords: WordRows = {
  'shell.gitRefused': {
    en: 'git was not run in this folder: {reason}',
    nl: 'git is niet uitgevoerd in deze map: {reason}',
    de: 'git wurde in diesem Ordner nicht ausgeführt: {reason}',
  },
}
