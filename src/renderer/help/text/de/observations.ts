import type { ChapterText } from '../helpText.ts'

export const observations: ChapterText = {
  title: 'Von dem, was auffällt, zu dem, was hilft',
  intro:
    'Schreiben Sie auf, was schiefgeht, oder gut. Fragen Sie nach dem Warum, bis das Fragen endet, schlagen Sie vor, was die Grundursache beseitigt, probieren Sie es aus, und sehen Sie, ob es geholfen hat.',
  picture: 'Was gesehen wurde, warum es geschieht, und was es beenden würde',
  worked: {
    title: 'ein Ärgernis, von Anfang bis Ende',
    steps: [
      'Drücken Sie auf {observation.new}, und schreiben Sie, was Sie gesehen haben: **Nach einem Umzug hängen zwei Zähler an einer Adresse**.',
      'Öffnen Sie die Beobachtung, und drücken Sie auf {observation.actAskWhy}. Weil ein Wechsel aus zwei Einträgen besteht, die niemand verbindet. Und warum ist das so?',
      'Liegt nichts mehr dahinter, drücken Sie auf {observation.thisIsRoot}.',
      'Öffnen Sie die Grundursache unter {observation.stageWhy}, und drücken Sie auf {observation.actSolution}: ein Eintrag für jeden Wechsel.',
    ],
  },
  sections: {
    'obs-record': [
      'Aufschreiben, was Sie sehen',
      'Wenige Worte genügen, so wie Sie es im Team erzählen würden. Ursachen und Lösungen kommen später.',
      '{observation.new}, auf der Seite {common.observations}.',
      [
        'Sagen Sie in wenigen Worten, was gesehen wurde, wo, von wem, und wen es betrifft.',
        'Ist Ähnliches schon bekannt, zeigt es das Formular: Zählen Sie es noch einmal, statt es neu zu schreiben.',
        'Drücken Sie auf {observation.formRecord}.',
      ],
      '„Die Sachbearbeitung führt eine eigene Liste gesperrter Stellen.“ Seit Monaten zu sehen.',
    ],
    'obs-ask-why': [
      'Fragen, warum es geschieht',
      'Jede Antwort ist eine Ursache. Fragen Sie weiter, und Sie kommen von dem, was wehtut, zu dem, was sich ändern muss.',
      '{observation.actAskWhy}, bei einer Beobachtung oder einer Ursache; alle Ursachen stehen unter {observation.stageWhy}.',
      [
        'Schreiben Sie die Ursache auf, oder wählen Sie eine, die schon bekannt ist.',
        'Drücken Sie auf {observation.ladderAddDeeper}, um zu suchen, was dahinterliegt, oder auf {observation.ladderStop}.',
      ],
      'Warum gibt es eine eigene Liste? Weil sich im Register nicht vermerken lässt, was man weiß.',
    ],
    'obs-root': [
      'Die Grundursache finden',
      'Eine Grundursache ist, wo das Fragen endet: Dahinter liegt nichts mehr. Lösungen macht man für Grundursachen, nicht für das, was nur wehtut.',
      '{observation.thisIsRoot}, bei einer Ursache.',
      [
        'Sagen Sie mit {observation.actVerify}, woher Sie wissen, dass die Ursache stimmt.',
        'Drücken Sie auf {observation.thisIsRoot}.',
      ],
      'Das Register wurde für einen Zähler je Stelle gebaut, für immer. Vier Beobachtungen führen dorthin.',
    ],
    'obs-map': [
      'Sehen, wie alles zusammenhängt',
      'Die Karte zeigt jede Kette von links nach rechts: was gesehen wurde, die Ursachen, die Grundursache und die Lösungen. Die schwersten Ketten stehen oben.',
      '{observation.stageWhy}, gezeigt als {observation.lensMap}.',
      [
        'Drücken Sie auf eine Karte, um sie zu lesen.',
        'Ziehen Sie von ihrem Rand zu einer anderen, um beide zu verknüpfen.',
      ],
      'Fünf Ärgernisse von drei Teams enden in derselben Grundursache. Dort fangen Sie an.',
    ],
    'sol-propose': [
      'Eine Lösung vorschlagen',
      'Eine Lösung beginnt als Idee, die eine Grundursache beseitigen würde. Bei der Lösung steht, was sie braucht, um weiterzukommen.',
      '{observation.actSolution}, bei einer Grundursache; alle Lösungen stehen unter {observation.stageSolve}.',
      [
        'Sagen Sie in wenigen Worten, was sich ändern würde.',
        'Schätzen Sie, was es kostet und was es bringt.',
        'Schreiben Sie auf, was früher versucht wurde, und warum es jetzt klappt.',
      ],
      'Ein Wechsel wird ein Eintrag, mit beiden Zählern und dem Foto.',
    ],
    'sol-map': [
      'Die Lösungen auf der Karte sehen',
      'Die Karte zeigt, welche Grundursachen eine Lösung haben und welche noch darauf warten.',
      '{observation.stageSolve}, gezeigt als {observation.lensMap}.',
      [],
      'Eine Grundursache hat drei Lösungen, eine andere keine.',
    ],
    'sol-test': [
      'Es zuerst ausprobieren',
      'Ein Experiment prüft eine Lösung im Kleinen. Sagen Sie vorher, was sie widerlegen würde.',
      '{solution.planExperiment}, bei einer Lösung.',
      [
        'Sagen Sie, wo, durch wen und bis wann.',
        'Drücken Sie auf {solution.actStart}, wenn es beginnt.',
        'Sagen Sie am Ende, was herauskam: {solution.actConfirm}, {solution.actRefute} oder {solution.actInconclusive}.',
      ],
      'Ein Aufkleber mit der Nummer auf jedem neuen Zähler: in einem Bezirk versucht, und nach einem Monat widerlegt.',
    ],
    'sol-decide': [
      'Aus einer Lösung eine Entscheidung und einen Plan machen',
      'Die App entwirft eine Entscheidung aus dem, was Sie wissen: den Ursachen, den Optionen und dem Ergebnis der Experimente.',
      '{solution.proposeDecision}, bei einer Lösung.',
      [
        'Lassen Sie die Entscheidung annehmen.',
        'Drücken Sie auf {solution.startPlan}, um zu sagen, wer es baut und wann.',
      ],
      'Das Experiment wurde bestätigt. Die Entscheidung braucht zwei Unterschriften und keinen neuen Text.',
    ],
    'obs-results': [
      'Sehen, ob es geholfen hat',
      'Ist eine Lösung gebaut, achtet die App auf das, was sie hätte beenden sollen, und meldet, wenn es wieder jemand sieht.',
      '{observation.stageResults}, auf der Seite {common.observations}.',
      [],
      'Im Mai gebaut. Im Juli sah jemand wieder zwei Zähler an einer Adresse: Fragen Sie, warum es zurückkam.',
    ],
    'obs-archive': [
      'Eine Beobachtung archivieren',
      'Sie verschwindet aus den Listen und behält ihre Verknüpfungen. Sie können sie zurückholen.',
      '{observation.actArchive}, im Menü einer Beobachtung.',
      [],
      'Das Büro ist umgezogen, also spielt die zugige Halle keine Rolle mehr.',
    ],
    'obs-below': [
      'Sehen, was die Bereiche darunter gesehen haben',
      'Was dort steht, erscheint dann neben Ihren eigenen Einträgen und bleibt, wo es ist.',
      '{observation.scopesBelowOn}, auf der Seite {common.observations}.',
      [],
      'Die Leitung von Customers sieht, was alle vier Teams aufgeschrieben haben.',
    ],
    'obs-merge': [
      'Zusammenführen, was dasselbe sagt',
      'Eine bleibt; die anderen führen zu ihr. Sie wählen, welche Worte bleiben, und sehen, was mit den Verknüpfungen geschieht.',
      '{observation.actMerge}, oder haken Sie mehrere Zeilen der Liste an.',
      [],
      'Drei Leute haben denselben verspäteten Import aufgeschrieben. Nun ist es eine Beobachtung, dreimal gesehen.',
    ],
    'obs-move': [
      'Eine Beobachtung dorthin verschieben, wo sie hingehört',
      'Sie bekommt im anderen Bereich eine Nummer, und hier bleibt ein Vermerk, wohin sie gegangen ist.',
      '{observation.actMove}, im Menü einer Beobachtung.',
      [],
      'Gesehen haben Sie es in Billing, aber nur Metering kann es ändern.',
    ],
    'obs-seen': [
      'Zählen, dass es wieder gesehen wurde',
      'Wie oft etwas gesehen wird, sagt, was Sie zuerst angehen sollten.',
      '{observation.seenAgain}, bei einer Beobachtung.',
      [],
      'Der nächtliche Import stand wieder still. Das war das siebte Mal.',
    ],
  },
  background: [
    {
      title: 'Was wozu führt',
      text: `| Eintrag | Sagt | Führt zu |
| --- | --- | --- |
| **{observation.kindObservation}** | was jemand gesehen hat | Ursachen |
| **{observation.kindCause}** | warum es geschieht | tieferen Ursachen |
| **{observation.rootCause}** | wo das Fragen endet | Lösungen |
| **{solution.kindSolution}** | was es beseitigen würde | Experimenten, einer Entscheidung, einem Plan |

Eine Ursache eines Bereichs kann hinter Beobachtungen der Bereiche darunter liegen. So sehen Teams, dass ihr Ärgernis nicht nur ihres ist.`,
    },
  ],
}
