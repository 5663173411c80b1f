import type { ChapterText } from '../helpText.ts'

export const drawing: ChapterText = {
  title: 'Frei zeichnen',
  intro:
    'Manches passt auf kein Board: ein Prozess, ein Grundriss, eine Skizze aus einer Besprechung. Eine Zeichnung ist frei, und ihre Formen können trotzdem für Elemente des Bereichs stehen.',
  picture: 'Eine Zeichnung; zwei ihrer Formen stehen für Anwendungen',
  sections: {
    'drawing.draw': [
      'Eine Zeichnung anlegen',
      'Der Zeicheneditor hat Formen, Linien und Text. Alle, die den Bereich öffnen, können die Zeichnung sehen; um sie zu ändern, brauchen Sie die Desktop-App.',
      '{frame.newView}, dann {org.newBoardDrawing}, oder {menu.createDrawing} im Menü einer Karte.',
      [
        'Drücken Sie auf {drawing.edit}.',
        'Zeichnen Sie.',
        'Drücken Sie auf {drawing.save}, dann auf {drawing.done}.',
      ],
      'Sie skizzieren, wie ein Lastwagen über den Hof fährt.',
    ],
    'drawing.link': [
      'Eine Form mit einem Element verknüpfen',
      'Die Form übernimmt den Namen des Elements und folgt ihm, wenn er sich ändert. Wer die Zeichnung liest, kann das Element von dort aus öffnen.',
      'Im Editor: Wählen Sie eine Form aus, dann {drawing.pointAt}.',
      [],
      'Der Kasten in der Mitte steht für Work planner. Ein Druck darauf sagt, wem das gehört.',
    ],
    'drawing.export': [
      'Eine Zeichnung speichern oder drucken',
      'Speichern Sie sie als Bild für ein Dokument, oder drucken Sie sie.',
      '{drawing.export}, in der Leiste der Zeichnung.',
      [],
      'Der Plan des Hofs hängt in der Kantine.',
    ],
  },
}
