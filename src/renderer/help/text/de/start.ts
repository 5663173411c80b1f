import type { ChapterText } from '../helpText.ts'

export const start: ChapterText = {
  title: 'Der erste Start',
  intro:
    'Wenn noch nichts geöffnet ist, zeigt die App drei Wege hinein: Beginnen Sie Ihre eigene Organisation, sehen Sie sich in einem Beispiel um, oder machen Sie mit vorhandener Arbeit weiter.',
  picture: 'Die drei Wege hinein',
  sections: {
    'start.own': [
      'Mit der eigenen Organisation beginnen',
      'Ein Name genügt. Sie können ihn später ändern, und alles andere kann warten.',
      'Auf dem ersten Bildschirm, unter {first.startOwn}.',
      [
        'Geben Sie den Namen Ihrer Organisation ein.',
        'Drücken Sie auf {first.start}. Ihre Startseite öffnet sich.',
        'Drücken Sie auf {org.newBoard}, um die erste Ansicht zu zeichnen, oder auf {picker.newScope}, um die Teile anzulegen.',
      ],
      'Sie geben „Vennmark Water“ ein, drücken auf {first.start} und zeichnen die fünf Anwendungen, nach denen alle fragen.',
    ],
    'start.example': [
      'Sich im Beispiel umsehen',
      'Das Beispiel ist ein ganzer Wasserversorger, mit Boards, Entscheidungen, Plänen und Sorgen. Ändern Sie darin, was Sie möchten: Nichts davon wird aufbewahrt, und Ihre eigene Arbeit bleibt davon getrennt.',
      'Auf dem ersten Bildschirm, oder später im Menü {frame.help} unter {menu.visitExample}.',
      [
        'Drücken Sie auf {first.openExample}.',
        'Öffnen Sie links im Baum einen Bereich, und dann eine seiner Ansichten.',
        'Drücken Sie im Hinweis oben auf {example.leave}, wenn Sie genug gesehen haben.',
      ],
      'Öffnen Sie Customers, dann Metering und dann das Board „Metering today“. Drücken Sie auf die Karte „Meter register“ und lesen Sie, was darüber bekannt ist.',
    ],
    'start.carryOn': [
      'Mit früherer Arbeit weitermachen',
      'Öffnen Sie eine Datei, die Sie oder jemand anders gespeichert hat, oder gehen Sie an den Ort, an dem Ihr Team seine Arbeit aufbewahrt.',
      'Auf dem ersten Bildschirm, unter {first.carryOn}.',
      [
        'Drücken Sie auf {menu.open} für eine Datei, die mit dieser App gespeichert wurde.',
        'Oder wählen Sie den Ort, an dem die Arbeit liegt, etwa einen Ordner oder einen Server.',
      ],
      'Eine Kollegin schickt Ihnen eine Arbeitsdatei. Sie öffnen sie und sehen dieselben Boards wie sie.',
    ],
    'start.keepExample': [
      'Das Beispiel behalten',
      'Sie können eine Kopie des Beispiels zum Üben behalten, auch neben Ihrer eigenen Arbeit.',
      'Im Hinweis oben, während Sie sich im Beispiel umsehen.',
      [
        'Drücken Sie auf {example.keep}, oder auf {example.keepCopy}, wenn Ihre Organisation schon Arbeit enthält.',
        'Neben eigener Arbeit bekommt die Kopie einen eigenen Bereich.',
      ],
      'Eine Trainerin behält das Beispiel und lässt eine Gruppe darin arbeiten.',
    ],
  },
}
