import type { ChapterText } from '../helpText.ts'

export const feedback: ChapterText = {
  title: 'Sagen, was Sie brauchen',
  intro:
    'Stellen Sie eine Frage, teilen Sie eine Idee oder melden Sie ein Problem. Sie sehen immer, wer es lesen kann, und genau, was Ihre Organisation verlassen würde.',
  sections: {
    'feedback.open': [
      'Das Feedback öffnen',
      'Hier schreiben Sie, lesen, was andere geschrieben haben, und sehen Antworten.',
      '{hosted.feedback.button}, in der ersten Leiste.',
      [],
      'Eine Zahl am Knopf sagt, wie viele Antworten Sie noch nicht gelesen haben.',
    ],
    'feedback.write': [
      'Etwas schreiben',
      'Sagen Sie in wenigen Worten, worum es geht. Ein begonnener Text bleibt, bis Sie zurückkommen.',
      '{hosted.feedback.tab.write}, im Feedback.',
      [
        'Wählen Sie Frage, Idee oder Problem.',
        'Schreiben Sie es auf.',
        'Lesen Sie darunter, wer es sehen wird, und senden Sie es.',
      ],
      '„Lässt sich eine Liste drucken?“ Drei andere drücken auf {hosted.feedback.ours.meToo}.',
    ],
    'feedback.report': [
      'Ein Problem melden, wo es auftritt',
      'Die Meldung nimmt mit, was die App über den Fehler weiß. Sie sehen diese Einzelheiten und können sie weglassen.',
      '{hosted.feedback.report}, in der Meldung über das Problem.',
      [],
      'Ein Bild ließ sich nicht speichern. Ein Druck, und die Verwaltung weiß, warum.',
    ],
    'feedback.ours': [
      'Lesen, worum andere bei Ihnen bitten',
      'Schließen Sie sich dem an, was auch Sie brauchen: Das zählt mehr, als es noch einmal zu schreiben. Die Verwaltung antwortet mit {hosted.feedback.ours.administration}.',
      '{hosted.feedback.tab.ours}, im Feedback.',
      [],
      'Jemand hat Ihr Problem schon beschrieben und eine Antwort bekommen.',
    ],
    'feedback.share': [
      'Es an die Macher der App senden',
      'Manches können nur sie ändern. Bevor etwas Ihre Organisation verlässt, sehen Sie genau, was.',
      '{hosted.feedback.who.share}, während Sie schreiben, oder {hosted.feedback.share.action}, bei etwas, was Sie geschrieben haben.',
      [
        'Lesen Sie, was sie zu sehen bekommen.',
        'Drücken Sie auf {hosted.feedback.share.yes}. Sie können es später zurückziehen.',
      ],
      'Titel, Text und die Version der App gehen mit; Ihr Name nur, wenn er dort steht.',
    ],
    'feedback.brackwyn': [
      'Sehen, worum andere die Macher bitten',
      'Wünsche von überall, mit dem, was geplant und was fertig ist. Ihre Stimme erreicht die Macher ohne Ihren Namen.',
      '{hosted.feedback.tab.brackwyn}, im Feedback.',
      [],
      'Was Ihnen fehlt, ist für die nächste Version geplant.',
    ],
    'feedback.adminSharing': [
      'Bestimmen, ob Feedback hinausgehen darf',
      'Die Verwaltung kann für alle abschalten, dass Feedback an die Macher geht.',
      '{hosted.administration}, im Menü unter Ihrem Namen.',
      [],
      'Ihre Organisation sendet nichts nach außen. Feedback bleibt dann unter Ihnen.',
    ],
  },
}
