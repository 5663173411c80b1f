import type { ChapterText } from '../helpText.ts'

export const panel: ChapterText = {
  title: 'Details lesen und ändern',
  intro:
    'Was Sie auf einem Board auswählen, zeigt seine Details an der Seite: eine Karte, eine Linie, eine Gruppe oder mehrere zugleich. Ist nichts ausgewählt, erzählt das Panel von der Ansicht selbst.',
  picture: 'Die Details einer Anwendung',
  sections: {
    'panel.edit': [
      'Ändern, was über ein Element bekannt ist',
      'Drücken Sie auf einen Wert, um ihn zu ändern. Er gilt, sobald Sie das Feld verlassen. Was noch leer ist, wartet hinter dem Plus unter den anderen Angaben.',
      'Das Panel an der Seite, auf dem Reiter {inspector.properties}.',
      [],
      'Sie erfahren, dass das Meter register in Java gebaut ist: Drücken Sie auf {register.colTechnology} und geben Sie es ein.',
    ],
    'panel.dates': [
      'Sagen, wann etwas kommt und geht',
      'Geben Sie einer Anwendung ihre Lebensphase und die Tage, an denen sie in Betrieb geht und verschwindet. Boards, Roadmap und Prüfungen rechnen damit.',
      '{field.lifecycle}, im Panel an der Seite.',
      [],
      'Die Meter bench verschwindet Ende 2034. Von da an fehlt sie auf jedem Board, das einen späteren Tag zeigt.',
    ],
    'panel.owner': [
      'Sagen, wem eine Anwendung gehört',
      'Eine Anwendung gehört einer Einheit. Ein Name in Worten zählt auch, aber dann findet sie niemand von der Einheit aus.',
      '{field.owner}, im Panel an der Seite.',
      [
        'Drücken Sie auf das Feld und geben Sie den Namen einer Einheit ein.',
        'Wählen Sie sie aus der Liste.',
      ],
      'Das Meter register gehört dem Metering team, also steht dessen Product Owner dafür ein.',
    ],
    'panel.aspects': [
      'Beurteilen, wie gut eine Anwendung betreut ist',
      'Aspekte wie Sicherheit, Kontinuität und Support bekommen je ein Zeichen: {aspect.managed}, {aspect.partial} oder {aspect.atRisk}. Die Zeichen stehen auf der Karte, und so zeigt ein Board sofort, wo Betreuung fehlt.',
      '{section.operationalAspects}, im Panel an der Seite.',
      [
        'Drücken Sie auf einen Aspekt, und wählen Sie, wie es um ihn steht. Sagen Sie in wenigen Worten dazu, warum.',
        'Wählen Sie unter {menu.diagramSettings}, im Menü der Ansicht, welche Aspekte auf den Karten stehen.',
      ],
      'Der Support für das Meter register ist gefährdet: Nur zwei Personen kennen es.',
    ],
    'panel.line': [
      'Eine Linie beschreiben',
      'Sagen Sie, was über eine Linie geht, in welche Richtung und mit welcher Technologie. Sie können auch sagen, von wann bis wann es sie gibt.',
      'Das Panel an der Seite, wenn eine Linie ausgewählt ist.',
      [],
      'Von Meter register zu Billing: „readings to bill“, jede Nacht, als Datei.',
    ],
    'panel.group': [
      'Eine Domänengruppe einrichten',
      'Ändern Sie Namen und Farbe einer Gruppe, sehen Sie, was in ihr steht, oder räumen Sie nur diese Gruppe auf.',
      'Das Panel an der Seite, wenn eine Gruppe ausgewählt ist: Drücken Sie auf dem Board auf ihren Namen.',
      [],
      'Die Gruppe „Use“ bekommt eine eigene Farbe, damit man sie auf jedem Board wiedererkennt.',
    ],
    'panel.multi': [
      'Mehrere Elemente auf einmal ändern',
      'Was Sie im Panel ändern, ändert sich dann für alles Ausgewählte, in einem Schritt.',
      'Das Panel an der Seite, wenn mehrere Karten ausgewählt sind.',
      ['Halten Sie {key:Shift} gedrückt und drücken Sie auf die Karten.', 'Ändern Sie einen Wert im Panel.'],
      'Sechs Anwendungen bekommen auf einmal denselben Eigentümer.',
    ],
    'panel.thisView': [
      'Sehen, was auf einer Ansicht steht',
      'Ist nichts ausgewählt, zählt das Panel, was auf der Ansicht steht, und nennt die Pläne und Einträge, die mit ihr zu tun haben.',
      'Das Panel an der Seite: Drücken Sie auf eine leere Stelle des Boards.',
      [],
      'Sie sehen, dass zwei Pläne etwas auf diesem Board ändern, und öffnen den ersten.',
    ],
    'panel.comments': [
      'Darüber reden',
      'Ein Kommentar gehört zu einem Eintrag und ändert nie etwas daran. Andere können antworten.',
      '{comments.title}, im Panel an der Seite und auf den meisten Seiten.',
      ['Schreiben Sie Ihren Kommentar.', 'Drücken Sie auf {comments.send}.'],
      '„Stimmt das nach dem Umzug noch?“ Die Eigentümerin liest es dort, wo es hingehört, und antwortet.',
    ],
    'panel.elsewhere': [
      'Wenn ein anderer Bereich die Details führt',
      'Ein Bereich kann zeichnen, was ein anderer definiert. Name und Details folgen dann jenem Bereich und werden dort geändert.',
      'Oben im Panel, das den Bereich nennt.',
      ['Drücken Sie auf den Namen des Bereichs, um dorthin zu gehen.'],
      'Billing steht auf dem Board von Metering. Wer den Eigentümer ändern möchte, tut das in Billing.',
    ],
    'panel.appearance': [
      'Ändern, wie es aussieht',
      'Wählen Sie ein Logo, eine Farbe oder eine Form. Bei einer Linie: wie sie sich biegt und welche Pfeilspitzen sie hat.',
      '{tab.appearance}, im Panel an der Seite.',
      [],
      'Mit dem Logo des Herstellers findet man eine Karte schnell wieder.',
    ],
    'panel.kind': [
      'Die Art eines Elements ändern',
      'Eine Anwendung kann sich als Plattform erweisen. Sie behält ihren Namen, ihre Linien und ihren Platz.',
      '{menu.changeKind}, im Menü einer Karte.',
      [],
      '„Message exchange“ war als Anwendung gezeichnet, aber andere bauen darauf: Machen Sie einen Plattformdienst daraus.',
    ],
  },
}
