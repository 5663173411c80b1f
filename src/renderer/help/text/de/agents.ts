import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Assistenten auf einem Server',
  intro:
    'Ein KI-Assistent kann auch auf dem Server selbst arbeiten, in Ihrem Namen. Sie bestimmen, was er darf und wie lange, und können zurücksetzen, was er geändert hat.',
  sections: {
    'agents.page': [
      'Sehen, welche Assistenten Zugang haben',
      'Die Seite nennt die Assistenten, die Sie zugelassen haben, und was jeder getan hat.',
      '{frame.find}: Geben Sie {frame.agents} ein.',
      [],
      'Sie wissen nicht mehr, ob der alte Assistent noch Zugang hat. Ja, bis Freitag.',
    ],
    'agents.connect': [
      'Einen Assistenten zulassen',
      'Geben Sie ihm die Adresse für Agenten, und bestätigen Sie, dass er in Ihrem Namen arbeiten darf.',
      'Die Seite {frame.agents}.',
      [
        'Kopieren Sie die Adresse in Ihren Assistenten.',
        'Melden Sie sich an, wenn er Sie darum bittet, und sagen Sie, was er darf.',
      ],
      'Er darf alles lesen und nur im Bereich Ihres Projekts schreiben.',
    ],
    'agents.revoke': [
      'Einen Assistenten aussperren',
      'Von da an kann er nichts mehr lesen oder schreiben. Was er getan hat, bleibt.',
      'Die Seite {frame.agents}.',
      [],
      'Der Versuch ist vorbei, also nehmen Sie ihm den Zugang.',
    ],
    'agents.changes': [
      'Sehen, was ein Assistent geändert hat',
      'Seine Änderungen stehen zu jedem Mal, das er gearbeitet hat, mit dem, was vorher dort stand.',
      'Die Seite {frame.agents}.',
      [],
      'Heute Nacht hat er vierzig Anwendungen eine Kategorie gegeben. Beim Kaffee lesen Sie die Liste durch.',
    ],
    'agents.putBack': [
      'Zurücksetzen, was er geändert hat',
      'Setzen Sie eine Änderung zurück, oder alles von einem Mal. Was Menschen seither geändert haben, bleibt.',
      'Die Seite {frame.agents}, mit einer geöffneten Sitzung.',
      [],
      'Er hielt zwei Abteilungen für eine. Das setzen Sie zurück, und den Rest behalten Sie.',
    ],
  },
}
