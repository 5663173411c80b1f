import type { ChapterText } from '../helpText.ts'

export const poster: ChapterText = {
  title: 'Ein Poster daraus machen',
  intro:
    'Das Poster ist dasselbe Blatt, gestaltet für die Wand. Von weitem sehen Sie die Gebiete und ihre Farben, aus der Nähe die Namen und was sie abdeckt.',
  picture: 'Ein Poster beim Lesen',
  sections: {
    'poster.read': [
      'Das Poster lesen',
      'Bewegen Sie sich über das Poster wie über eine Landkarte, und drücken Sie auf eine Kachel, um über sie zu lesen.',
      '{sheet.reading.poster}, in der Leiste eines Blatts.',
      ['Drücken Sie auf {sheet.poster.fullWindow}, um sonst nichts auf dem Bildschirm zu sehen.'],
      'In einer Besprechung zeigen Sie das ganze Poster und zoomen dann auf das Gebiet, um das es geht.',
      '{key:Shift+1} zeigt es ganz',
    ],
    'poster.design': [
      'Das Poster gestalten',
      'Jeder Block findet seinen Platz von allein. Möchten Sie es anders, verschieben Sie ihn von Hand oder ändern Sie seine Breite.',
      '{sheet.poster.design}, in der Leiste des Posters.',
      [
        'Ziehen Sie einen Block an seinen Platz, oder ziehen Sie an seiner Ecke, um ihn größer zu machen.',
        'Drücken Sie auf {sheet.poster.firstLayout}, damit die App alles neu setzt.',
      ],
      'Das wichtigste Gebiet kommt in die Mitte.',
      '{key:Space} hebt einen Block an, die Pfeiltasten bewegen ihn',
    ],
    'poster.tray': [
      'Anwendungen und Teams daraufsetzen',
      'Neben dem Poster liegen die Anwendungen, die Teams und die Bereiche darunter. Ziehen Sie eines davon auf eine Fähigkeit, um zu sagen, dass es sie unterstützt, für sie einsteht oder sie übernimmt.',
      'Die Liste neben dem Poster, während Sie es gestalten.',
      [],
      'Sie ziehen „Contact team“ auf jede Kachel, für die es einsteht, und sehen, welche übrig bleiben.',
    ],
    'poster.paper': [
      'Drucken oder als Datei speichern',
      'Wählen Sie das Papier, und die App sagt, aus welcher Entfernung die Namen zu lesen sind.',
      '{sheet.poster.export}, im Menü am Ende der Leiste.',
      [
        'Wählen Sie die Größe des Papiers und die Farben.',
        'Drücken Sie auf {sheet.poster.savePdf} oder {sheet.poster.savePng}.',
      ],
      'Auf A1 liest man die Namen über den Tisch hinweg. Für den Flur nehmen Sie A0.',
    ],
    'poster.items': [
      'Notizen, Bilder und Symbole hinzufügen',
      'Eine Notiz erklärt, was nicht auf dem Blatt steht. Bilder und Symbole findet man schon von weitem.',
      '{sheet.poster.addNote} und {sheet.poster.addPicture}, unter dem Poster, während Sie es gestalten.',
      ['Für ein Symbol drücken Sie auf die Stelle vor einem Schritt oder Stakeholder.'],
      'Eine Notiz unten sagt, was die Farben für das nächste Jahr bedeuten.',
    ],
  },
}
