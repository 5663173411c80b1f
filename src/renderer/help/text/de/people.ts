import type { ChapterText } from '../helpText.ts'

export const people: ChapterText = {
  title: 'Personen und ihre Namen',
  intro:
    'Das Personenverzeichnis nennt alle, denen etwas gehört, die entscheiden oder eine Rolle haben. Einträge verweisen darauf: Ein neuer Name wird an einer Stelle geändert, und ein Name kann überall vergessen werden.',
  picture: 'Personen mit ihren Rollen; die letzte hat keine',
  sections: {
    'people.add': [
      'Eine Person hinzufügen',
      'Name und E-Mail genügen. Gibt es schon jemanden mit fast demselben Namen, fragt die App, ob es dieselbe Person ist.',
      '{people.add}, auf der Seite {frame.people}.',
      [],
      'Am Montag beginnt eine neue Monteurin. Sie fügen sie hinzu und geben ihr im Organigramm eine Rolle.',
    ],
    'people.me': [
      'Sagen, welche Person Sie sind',
      'Dann steht Ihr Name bei Ihren Kommentaren, Listen können zeigen, was Ihres ist, und das Organigramm findet Sie.',
      '{people.thisIsMe}, im Menü Ihres eigenen Eintrags auf der Seite {frame.people}.',
      [],
      'Sie drücken einmal auf {people.thisIsMe} und müssen sich nie wieder selbst auswählen.',
    ],
    'people.leave': [
      'Wenn jemand geht',
      'Geben Sie den letzten Tag an. Alle Rollen enden an ihm, und nach einiger Zeit wird der Name vergessen.',
      '{people.markLeftAsk}, im Menü eines Eintrags.',
      [
        'Geben Sie den letzten Tag an.',
        'Lesen Sie, was das bewirkt: welche Rollen enden und welchen Einheiten dann jemand fehlt.',
        'Drücken Sie auf {people.markLeft}.',
      ],
      'Die Product Ownerin geht im Juni. Ab Juli zeigt das Organigramm die offene Stelle.',
    ],
    'people.review': [
      'Steht jemand doppelt darin?',
      'Die App findet Einträge, die nach derselben Person aussehen. Sie entscheiden.',
      '{people.tabReview}, auf der Seite {frame.people}. Den Reiter gibt es, wenn etwas zu entscheiden ist.',
      [
        'Drücken Sie auf {people.mergeConfirm} und wählen Sie, welcher Eintrag bleibt, oder drücken Sie auf {people.notSame}.',
      ],
      '„J. Kettler“ und „Jonas Kettler“ haben dieselbe E-Mail-Adresse. Sie führen sie zusammen.',
    ],
    'people.privacy': [
      'Bestimmen, wie lange Namen bleiben',
      'Einige Zeit nach dem letzten Tag wird ein Name vergessen: Einträge zeigen dann ein Kürzel. Später verschwindet auch der Rest. Sie wählen hier auch, ob Agenten Namen oder Kürzel sehen.',
      '{people.tabPrivacy}, auf der Seite {frame.people}.',
      [],
      'Ein Name bleibt nach dem letzten Tag noch ein Jahr, denn so lange wird nach ihm gefragt.',
    ],
    'people.held': [
      'Sehen, was über eine Person aufbewahrt wird',
      'Alles, was die Arbeit dieser Organisation über jemanden sagt, in jedem Bereich. Geben Sie es heraus, wenn die Person danach fragt; das darf sie nach der DSGVO.',
      '{people.holdAsk}, im Menü eines Eintrags.',
      [],
      'Eine frühere Kollegin fragt, was Sie noch von ihr wissen. Sie kopieren die Antwort in einen Brief.',
    ],
    'people.list': [
      'Viele Personen auf einmal hinzufügen',
      'Fügen Sie eine Liste ein, etwa aus Excel, oder wählen Sie eine CSV-Datei, mit einer Person je Zeile. Es kommt niemand dazu, bevor Sie gesehen haben, was geschieht.',
      '{people.importCsv}, auf der Seite {frame.people}.',
      [],
      'Sie möchten die Liste der Personalabteilung importieren. Dreißig sind neu, und zwei gibt es schon.',
    ],
  },
}
