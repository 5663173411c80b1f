import type { ChapterText } from '../helpText.ts'

export const decisions: ChapterText = {
  title: 'Entscheiden, und wissen warum',
  intro:
    'Eine Entscheidung sagt, was gewählt wurde, aus welchen Optionen, und wer zugestimmt hat. Noch Jahre später lassen sich die Gründe nachlesen.',
  picture: 'Eine Entscheidung in Prüfung, neben der Liste',
  worked: {
    title: 'von einer Frage zu einer Entscheidung',
    steps: [
      'Drücken Sie auf {adr.new}, und schreiben Sie, was entschieden wird: **Zählerstände bleiben in unserem eigenen Speicher**.',
      'Schreiben Sie die Frage auf, mindestens zwei Optionen, und welche Sie wählen würden, mit dem Grund.',
      'Fügen Sie die beiden hinzu, die zustimmen müssen, drücken Sie auf {kit.focused.save}, und dann auf {adr.verbReview}.',
      'Haben sie zugestimmt, drücken Sie auf {adr.verbAccept}.',
    ],
  },
  sections: {
    'decisions.write': [
      'Eine Entscheidung schreiben',
      'Der Text hat ein Feld für jede Frage: Worum geht es, welche Optionen gibt es, welche wird es, und was folgt daraus? Die Spalte daneben sagt, was noch offen ist.',
      '{adr.new}, auf der Seite {common.decisions}.',
      [
        'Sagen Sie in wenigen Worten, was entschieden wird und worum es geht. Drücken Sie dann auf {adr.create}.',
        'Füllen Sie die Felder in beliebiger Reihenfolge. Leere können warten.',
        'Drücken Sie auf {kit.focused.save}.',
      ],
      'Zwei Optionen für die stündlichen Zählerstände: unser eigener Speicher, oder der des Lieferanten.',
    ],
    'decisions.sign': [
      'Andere um ihre Unterschrift bitten',
      'Unterzeichnende sagen, was sie von einer Entscheidung halten: zugestimmt oder abgelehnt. Ihre Worte bleiben dabei.',
      '{adr.signers}, während Sie die Entscheidung schreiben.',
      [
        'Drücken Sie auf {adr.addSigner}.',
        'Wählen Sie die Person, und sagen Sie, in welcher Rolle.',
        'Drücken Sie auf {kit.focused.save}, und dann bei der Entscheidung auf {adr.verbReview}.',
      ],
      'Der Data Steward unterzeichnet für den Datenschutz, der Architekt für die Domäne.',
    ],
    'decisions.accept': [
      'Eine Entscheidung annehmen',
      'Von da an bleibt ihr Text, wie er ist. Sie kann nur noch durch eine andere ersetzt werden.',
      '{adr.verbAccept}, oben auf der Entscheidung.',
      ['Sehen Sie daneben nach, ob noch etwas offen ist.', 'Drücken Sie auf {adr.verbAccept}.'],
      'Beide stimmen zu. Sie nehmen die Entscheidung an, und der Plan, der auf ihr ruht, kann weitergehen.',
    ],
    'decisions.replace': [
      'Eine Entscheidung ersetzen, die nicht mehr passt',
      'Eine angenommene Entscheidung wird nie umgeschrieben. Eine neue tritt an ihre Stelle, und beide bleiben lesbar.',
      '{adr.verbSupersede}, im Menü einer angenommenen Entscheidung.',
      ['Wählen Sie die Entscheidung, die sie ersetzt, oder drücken Sie auf {adr.writeReplacement}.'],
      'Zählerstände liegen nicht mehr beim Lieferanten. Wer die alte Entscheidung findet, kommt zur neuen.',
    ],
    'decisions.above': [
      'Sehen, welche Entscheidungen hier gelten',
      'Was ein Bereich darüber entschieden hat, gilt auch hier. Es steht unter Ihren eigenen Entscheidungen, mit dem Namen jenes Bereichs.',
      'Die Seite {common.decisions}.',
      [],
      'Die Organisation hat entschieden, dass es für jede Angabe ein Register gibt. Ihr Team sieht das in seiner eigenen Liste.',
    ],
    'decisions.reject': [
      'Eine Entscheidung ablehnen oder zurückziehen',
      'Sie bleibt mit dem Grund in der Liste, damit niemand noch einmal darüber nachdenken muss.',
      '{adr.verbReject}, bei einer Entscheidung in Prüfung, oder {adr.verbWithdraw}, im Menü einer nur vorgeschlagenen.',
      [],
      'Kunden lesen ihren Funkzähler nicht selbst aus: Das würde mehr kosten, als es bringt.',
    ],
  },
  background: [
    {
      title: 'Die Schritte einer Entscheidung',
      text: `1. **{adr.statusProposed}**: Sie wird geschrieben. Alle können sie noch ändern.
2. **{adr.statusReviewing}**: Die Unterzeichnenden sagen, was sie davon halten.
3. **{adr.statusAccepted}**: Sie gilt, hier und in den Bereichen darunter.

Sie kann auch enden: **{adr.statusRejected}**, bevor sie angenommen war, oder **{adr.statusSuperseded}** danach.`,
    },
  ],
}
