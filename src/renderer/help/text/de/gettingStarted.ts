import type { GettingStartedText } from '../helpText.ts'

export const gettingStarted: GettingStartedText = {
  title: 'Erste Schritte',
  intro: 'Sechs kurze Schritte, etwa zehn Minuten. Am besten probieren Sie sie im Beispiel aus.',
  steps: [
    {
      title: 'Wissen, wozu es da ist',
      text: 'Hier zeichnen Sie, **wie eine Organisation funktioniert**, und führen die Entscheidungen, Ärgernisse und Pläne neben dem, worum es in ihnen geht. Jeder Teil der Organisation ist ein **Bereich**, mit einer Startseite wie dieser.',
      picture: 'Die Startseite eines Bereichs: seine Ansichten, und was dort liegt',
    },
    {
      title: 'Sich zurechtfinden',
      text: 'Die Leisten oben sind überall gleich: der Weg zurück (1), die Orte eines Bereichs (2). Der Baum (3) führt zu allen Bereichen, und das Panel (4) erzählt von dem, was Sie auswählen.',
      picture: 'Teile des Fensters; drücken Sie darauf, um alle vier zu sehen',
    },
    {
      title: 'Eine Ansicht öffnen',
      text: 'Drücken Sie auf der Startseite eines Bereichs auf eine Ansicht. **Drücken Sie dort auf eine Karte**: Ihre Details öffnen sich daneben, und ihre Linien treten hervor.',
      picture: 'Die Ansichten eines Bereichs',
    },
    {
      title: 'Hinzufügen und verbinden',
      text: 'Drücken Sie auf {bar.add}, wählen Sie {kind.application}, geben Sie einen Namen ein und drücken Sie {key:Enter}. **Ziehen Sie dann vom Rand einer Karte zu einer anderen**, um zu sagen, was zwischen ihnen läuft. Alles lässt sich rückgängig machen.',
      picture: 'Eine neue Karte, mit der ersten verbunden',
    },
    {
      title: 'Aufschreiben, was auffällt',
      text: 'Geht etwas schief, oder auffallend gut? Drücken Sie auf {observation.new}, und sagen Sie, was Sie gesehen haben, wo, und wen es betrifft. Später fragen Sie nach dem Warum und suchen, was helfen würde.',
      picture: 'Beobachtungen, und der Knopf für eine neue',
    },
    {
      title: 'Allein weitermachen',
      text: 'Das **Fragezeichen** öffnet die Hilfe zu dem Bildschirm, auf dem Sie sind. {key:?} zeigt alle Tasten. Und {key:Mod+K} findet alles.',
      picture: 'Das Fragezeichen, in der ersten Leiste',
    },
  ],
}
