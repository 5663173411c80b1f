import type { ChapterText } from '../helpText.ts'

export const operating: ChapterText = {
  title: 'Vereinbaren, wer was tut',
  intro:
    'Das Betriebsmodell sagt, welche Arten von Einheiten es gibt, welche Rollen sie haben und wer wofür einsteht. Es liegt an einer Stelle, für die ganze Organisation; das Organigramm folgt ihm.',
  picture: 'Verantwortlichkeiten gegenüber Rollen: ein A in jeder Zeile',
  sections: {
    'operating.structure': [
      'Sagen, welche Arten von Einheiten es gibt',
      'Ein Einheitentyp, etwa eine Division oder ein Team, sagt, welche Rollen seine Einheiten haben und worin sie stehen dürfen.',
      '{frame.operatingModel}, auf dem Reiter {operating.tabStructure}.',
      [
        'Drücken Sie auf {operating.newUnitType}, und geben Sie ihm einen Namen.',
        'Sagen Sie, worin seine Einheiten stehen dürfen.',
        'Geben Sie ihm mit {operating.addSlot} Rollen, und sagen Sie, wie viele Personen jede braucht.',
      ],
      'Jedes Team hat eine Leitung, einen Product Owner und höchstens zwei Data Stewards.',
    ],
    'operating.rolesList': [
      'Eine Rolle beschreiben',
      'Sehen Sie, wo es eine Rolle gibt, an wen sie berichtet und an welchen Verantwortlichkeiten sie beteiligt ist.',
      '{frame.operatingModel}, auf dem Reiter {operating.tabRoles}.',
      [
        'Drücken Sie auf eine Rolle, um sie daneben zu lesen.',
        'Sagen Sie unter {operating.reportsTo}, an wen sie berichtet.',
      ],
      'Eine Domänenarchitektin berichtet an die Leitung der Division.',
    ],
    'operating.raciTree': [
      'Sagen, wer wofür einsteht',
      'Jede Verantwortlichkeit hat eine Rolle, die für sie einsteht. Andere tun die Arbeit, werden vorher gefragt oder erfahren es danach.',
      '{frame.operatingModel}, auf dem Reiter {operating.tabRaci}.',
      [
        'Drücken Sie auf {operating.newResponsibility}, und geben Sie ihr einen Namen.',
        'Wählen Sie eine Zelle, und drücken Sie den Buchstaben für die Beteiligung der Rolle.',
        'Sehen Sie, welche Zeilen noch ein A brauchen.',
      ],
      'Einen Zähler wechseln: Die Planung steht dafür ein, die Montage tut es, die Sachbearbeitung erfährt es.',
      'R, A, C, I; / für A und R zugleich; – löscht; M sagt, wie sicher es ist, S, wo es zu lesen war',
    ],
    'operating.raciArrange': [
      'Die Matrix ordnen',
      'Bringen Sie Gruppen, Verantwortlichkeiten und Rollen in die Reihenfolge, in der man sie liest. {operating.export}, daneben, speichert die Matrix als CSV-Datei für Excel.',
      '{operating.arrange}, über der Matrix.',
      [],
      'Die Verantwortlichkeiten für einen Zähler stehen in der Reihenfolge seines Lebens.',
    ],
    'operating.exceptions': [
      'Ausnahmen von den Rollen sehen',
      'Einheitentypen, Einheiten und Personen können von der Linie einer Rolle abweichen. Die Liste sagt, wer das tut und was sonst gelten würde.',
      '{frame.operatingModel}, auf dem Reiter {operating.tabExceptions}.',
      [],
      'Vier Einheitentypen machen dieselbe Ausnahme. Ändern Sie die Rolle, und alle vier verschwinden.',
    ],
    'operating.libraries': [
      'Aus einer Bibliothek übernehmen',
      'Eine Bibliothek ist eine fertige Sammlung von Einheitentypen, Rollen und Verantwortlichkeiten, wie viele Organisationen sie nutzen. Was Sie übernehmen, dürfen Sie ändern; {operating.compare} zeigt, was seither von der Bibliothek abweicht.',
      '{frame.operatingModel}, auf dem Reiter {operating.tabLibraries}: {operating.fromLibrary}.',
      [
        'Wählen Sie eine Bibliothek, und sehen Sie sich ihre Struktur an.',
        'Haken Sie an, was Sie brauchen. Was dazugehört, kommt mit.',
        'Sehen Sie, was neu ist und was Sie schon haben, und übernehmen Sie es. Einmal Rückgängig nimmt alles zurück.',
      ],
      'Sie übernehmen die Rollen eines Produktteams und benennen zwei davon um.',
    ],
    'operating.owners': [
      'Sagen, welcher Rolle Anwendungen und Domänen gehören',
      'Dann weiß die App, welche Person für eine Anwendung einsteht: wer diese Rolle in der Einheit hat, der sie gehört.',
      'Über der Liste der Rollen, auf dem Reiter {operating.tabRoles}.',
      [],
      'Anwendungen gehören der Product Ownerin. Geht sie, gehören sie sofort ihrem Nachfolger.',
    ],
  },
  background: [
    {
      title: 'R, A, C und I',
      text: `| Buchstabe | Bedeutet | Wie viele |
| --- | --- | --- |
| **R**, {operating.raci.R} | tut die Arbeit | so viele wie nötig |
| **A**, {operating.raci.A} | trägt die Verantwortung | eine je Zeile |
| **C**, {operating.raci.C} | wird vorher gefragt | so wenige wie möglich |
| **I**, {operating.raci.I} | erfährt es danach | wer es braucht |`,
    },
  ],
}
