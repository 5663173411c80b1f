import type { ChapterText } from '../helpText.ts'

export const documents: ChapterText = {
  title: 'Dokumentation schreiben',
  intro:
    'Jedes Element kann eine Seite mit Text haben, mit Bildern, Tabellen und Ansichten, die aktuell bleiben. Entscheidungen, Pläne und Prinzipien schreiben Sie auf dieselbe Weise.',
  sections: {
    'record.open': [
      'Über ein Element lesen',
      'Die Seite eines Elements zeigt seinen Text, daneben die Tatsachen, und führt weiter zu den anderen Elementen des Bereichs.',
      '{common.documentation}, in der zweiten Leiste.',
      ['Wählen Sie ein Element in der Liste, oder geben Sie einen Teil seines Namens ein.'],
      'Eine neue Kollegin liest, wozu das Meter register da ist, bevor sie fragt.',
      '{key:Enter}, wenn auf einem Board eine Karte ausgewählt ist',
    ],
    'documents.write': [
      'Einen Text schreiben',
      'Schreiben Sie wie in einem Brief. Die Knöpfe über dem Text machen Überschriften, Listen und Tabellen; wer Markdown kennt, kann es eingeben.',
      '{doc.writeText}, auf der Seite des Elements, oder {kit.record.edit}, wenn es schon einen Text hat.',
      [
        'Beginnen Sie, wenn Sie möchten, mit der Vorlage: Sie stellt die Fragen, die Lesende haben.',
        'Sehen Sie mit {kit.focused.preview}, wie es sich liest.',
        'Drücken Sie auf {kit.focused.save}.',
      ],
      'Zwei Sätze darüber, wozu es da ist, und einer darüber, wen man anruft, wenn es ausfällt.',
    ],
    'documents.refer': [
      'Auf etwas anderes verweisen',
      'Ein Link zu einem Element, einer Entscheidung oder einem Prinzip folgt ihm: Ändert sich der Name, ändert sich Ihr Text mit. Eine Ansicht in einem Text wird immer so gezeichnet, wie sie jetzt aussieht.',
      'Im Text: Geben Sie / oder [[ ein, und wählen Sie.',
      [],
      'In einem Plan geben Sie [[ und „meter“ ein und wählen Meter register.',
    ],
    'editor.pictures': [
      'Ein Bild in einen Text setzen',
      'Bilder liegen beim Bereich, sodass jeder Text darin sie zeigen kann.',
      'Im Text: {doc.insertPictureMenu}.',
      [
        'Fügen Sie das Bild ein, ziehen Sie es in den Text, oder wählen Sie eine Datei.',
        'Sagen Sie, was es zeigt, für alle, die es nicht sehen können.',
      ],
      'Ein Foto des Zählers zeigt sofort, welche Zahl einzugeben ist.',
    ],
    'documents.case': [
      'Einen Business Case ausrechnen',
      'Schreiben Sie Kosten und Nutzen in eine Tabelle mit einer Spalte für jedes Jahr. Der Text rechnet die Summen, die Amortisation und die Rendite aus.',
      'Im Text: {doc.insertBusinessCase}.',
      [],
      'Der Plan für stündliche Zählerstände hat sich im dritten Jahr bezahlt gemacht.',
    ],
    'documents.diagrams': [
      'Ein Diagramm in einem Text zeigen',
      'Ein Block Mermaid-Code, oder ein Prozess, den ein Modellierungswerkzeug als BPMN gespeichert hat, wird im Text gezeichnet.',
      'Im Text, als Codeblock.',
      [],
      'Die Schritte eines Zählerwechsels kommen aus dem Prozesswerkzeug und stehen hier als Bild.',
    ],
  },
}
