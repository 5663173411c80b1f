import type { ChapterText } from '../helpText.ts'

export const checks: ChapterText = {
  title: 'Finden, was nicht zusammenpasst',
  intro:
    'Die App vergleicht, was die Bereiche sagen, und meldet, wo etwas fehlt, veraltet ist oder sich widerspricht. Jeder Befund sagt, warum er zählt und wie er sich beheben lässt.',
  sections: {
    'checks.open': [
      'Sehen, was gefunden wurde',
      'Die Befunde sind nach Gewicht geordnet: was behoben werden muss, was Sie ansehen sollten, und was nur gut zu wissen ist.',
      '{frame.checks}, unter {frame.acrossOrganisation} im Bereichsbaum, oder auf der Startseite eines Bereichs.',
      [
        'Wählen Sie den Bereich, für den Sie einstehen.',
        'Drücken Sie auf eine Zeile, um zu sehen, wo sie zutrifft.',
      ],
      'Drei Befunde müssen behoben werden. Zwei betreffen eine Plattform, die zu früh verschwindet.',
    ],
    'checks.pick': [
      'Einen Befund beheben',
      'Der erste Knopf führt zu genau dem Feld, das sich ändern muss, oder macht die Änderung sofort.',
      'Die Seite {frame.checks}, mit einem geöffneten Befund.',
      [
        'Lesen Sie unter {check.list.how}, was hilft.',
        'Drücken Sie auf den ersten Knopf.',
        'Machen Sie mit dem nächsten weiter.',
      ],
      '„Anwendung ohne Eigentümer“: Drücken Sie auf {check.action.setOwner}, und wählen Sie die Einheit.',
    ],
    'checks.accepted': [
      'Einen Befund als beabsichtigt markieren',
      'Manchmal soll etwas so sein, wie es ist. Sagen Sie, warum, und der Befund verschwindet aus der Liste. Das können Sie zurücknehmen.',
      '{check.mark.open}, bei einem Befund. Was behoben werden muss, lässt sich nicht markieren.',
      ['Schreiben Sie den Grund auf.', 'Drücken Sie auf {check.mark.confirm}.'],
      'Die Ersatzpumpe hat keinen Nachfolger, weil niemand einen brauchen wird.',
    ],
  },
}
