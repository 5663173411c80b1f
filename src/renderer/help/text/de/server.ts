import type { ChapterText } from '../helpText.ts'

export const server: ChapterText = {
  title: 'Auf einem Server zusammenarbeiten',
  intro:
    'Auf einem gemeinsamen Server arbeiten alle in derselben Organisation. Änderungen werden sofort gesendet, und was noch nicht gesendet werden kann, wartet auf Ihrem Computer.',
  sections: {
    'hosted.signIn': [
      'Sich anmelden',
      'Nach dem Anmelden zeigt der Server Ihnen, was Sie sehen dürfen, und bei Ihren Änderungen steht Ihr Name.',
      '{hosted.signIn}, auf der ersten Seite des Servers.',
      [],
      'Auf einem neuen Laptop öffnen Sie die Adresse des Servers, melden sich an, und alles ist da.',
    ],
    'hosted.signOut': [
      'Sich abmelden',
      'Tun Sie das auf einem Computer, den auch andere benutzen. Änderungen, die noch warten, bleiben auf ihm, bis Sie sich wieder anmelden.',
      '{hosted.signOut}, im Menü unter Ihrem Namen.',
      [],
      'Nach einer Präsentation am Computer des Besprechungsraums melden Sie sich ab.',
    ],
    'hosted.connect': [
      'Die Desktop-App mit einem Server verbinden',
      'Die Desktop-App merkt sich die Server, die Sie benutzt haben.',
      '{hosted.connect}, auf dem ersten Bildschirm, oder unter {org.workElsewhere} auf der Startseite Ihrer Organisation.',
      [
        'Geben Sie die Adresse des Servers ein.',
        'Drücken Sie auf {hosted.dialog.connect}, und melden Sie sich an.',
      ],
      'Ihre Kollegin schickt Ihnen die Adresse. Sie geben sie einmal ein.',
    ],
    'hosted.account': [
      'Ihr Konto',
      'Das Menü unter Ihrem Namen führt zu Ihrem Fortschritt, Ihrer Anmeldung und, wenn Sie den Server verwalten, zur Verwaltung.',
      'Der Kreis mit Ihren Initialen, rechts in der ersten Leiste.',
      [],
      'Sie fragen sich, ob Sie hier etwas ändern dürfen. Das Menü sagt, welche Rolle Sie haben.',
    ],
    'hosted.me': [
      'Ändern, wie Sie sich anmelden',
      'Ihre Seite auf dem Server zeigt, wie Sie sich anmelden und welche Agenten Sie zugelassen haben.',
      '{hosted.myPage}, im Menü unter Ihrem Namen.',
      [],
      'Sie ersetzen ein Passwort, das jemand gesehen haben könnte.',
    ],
    'hosted.admin': [
      'Den Server verwalten',
      'Die Verwaltung bestimmt die Rechte aller Benutzer und kümmert sich um den Server.',
      '{hosted.administration}, im Menü unter Ihrem Namen.',
      [],
      'Ein neues Team kommt dazu. Sie lassen es im eigenen Bereich schreiben und überall sonst lesen.',
    ],
    'hosted.statusWord': [
      'Sehen, ob Ihre Änderungen angekommen sind',
      'Das Wort in der ersten Leiste sagt, wie es steht: gespeichert, unterwegs, offline oder noch zu klären.',
      'Die erste Leiste, neben {shell.activity}.',
      [],
      'Der Zug fährt in einen Tunnel: {hosted.word.offline}. Sie arbeiten weiter, und danach wird es gesendet.',
    ],
    'hosted.yourWork': [
      'Lesen, was noch wartet',
      'Das Panel nennt jede Änderung, die nicht angekommen ist, und warum. Sie werden in der Reihenfolge gesendet, in der Sie sie gemacht haben.',
      'Drücken Sie auf das Wort in der ersten Leiste.',
      ['Drücken Sie auf {hosted.work.tryNow}, wenn Sie nicht warten möchten.'],
      'Vier Änderungen warten auf eine Verbindung. Sie klappen den Laptop zu: Die Änderungen bleiben erhalten.',
    ],
    'hosted.held': [
      'Wenn der Server eine Änderung nicht annimmt',
      'Das Panel Ihrer Arbeit sagt, welche Änderung es ist, und warum. Sie können sie verwerfen; dann bleibt, was andere gemacht haben.',
      'Drücken Sie auf das Wort in der ersten Leiste.',
      [],
      'Sie dürfen in Billing nicht mehr schreiben. Ihre letzte Änderung dort wird nicht angenommen.',
    ],
    'hosted.signedOutBand': [
      'Wenn Sie abgemeldet wurden',
      'Nach einiger Zeit bittet der Server Sie, sich wieder anzumelden. Es geht nichts verloren: Ihre Änderungen warten auf diesem Computer.',
      'Der Hinweis oben: {hosted.signIn}.',
      [],
      'Am Montagmorgen melden Sie sich wieder an, und die letzte Änderung vom Freitag wird gesendet.',
    ],
    'hosted.settle': [
      'Zwischen zwei Änderungen an derselben Sache wählen',
      'Hat jemand dasselbe geändert, bevor Ihre Änderung ankam, sehen Sie beide Fassungen nebeneinander und wählen.',
      '{hosted.work.open}, im Panel Ihrer Arbeit.',
      [
        'Wählen Sie in jeder Zeile eine Seite.',
        'Drücken Sie auf {hosted.settle.keepChosen}. Mit {hosted.settle.keepYours} behalten Sie Ihre Fassung als Ganzes.',
      ],
      'Sie haben beide dieselbe Anwendung umbenannt. Der Name Ihrer Kollegin ist besser, also behalten Sie ihn.',
    ],
    'hosted.alsoHere': [
      'Sehen, wer noch da ist',
      'Die Initialen in der ersten Leiste gehören zu denen, die im selben Bereich sind.',
      'Die erste Leiste.',
      [],
      'Sie sehen die Initialen einer Kollegin: Sie rufen an und zeichnen das Board gemeinsam.',
    ],
    'attachment.add': [
      'Eine Datei anhängen',
      'Eine Datei bis 10 MB kann bei den Texten eines Bereichs liegen. Programme werden nicht aufbewahrt.',
      'In einem Text: {md.attach}, oder ziehen Sie die Datei hinein.',
      [],
      'Der Vertrag mit dem Lieferanten gehört zur Entscheidung, also ziehen Sie ihn hinein.',
    ],
    'attachment.open': [
      'Eine angehängte Datei öffnen',
      'Wer den Bereich lesen darf, kann seine Dateien öffnen.',
      'Drücken Sie im Text auf ihren Namen.',
      [],
      'Sie möchten die Messungen hinter einer Behauptung sehen und öffnen die Tabelle, die dabeiliegt.',
    ],
  },
}
