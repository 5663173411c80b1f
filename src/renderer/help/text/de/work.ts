import type { ChapterText } from '../helpText.ts'

export const work: ChapterText = {
  title: 'Ihre Arbeit sicher aufbewahren',
  intro:
    'Ihre Arbeit wird von allein gespeichert, an dem Ort, den Sie gewählt haben: in diesem Browser, in einem Ordner oder auf einem gemeinsamen Server. Die erste Leiste sagt immer, ob alles angekommen ist.',
  picture: 'Wo die Arbeit liegt, und was sich mit ihr tun lässt',
  sections: {
    'frame.status': [
      'Sehen, ob alles gespeichert ist',
      'Das Wort in der ersten Leiste sagt, wie es um Ihre Arbeit steht. Drücken Sie darauf, um zu lesen, wo sie liegt, wann sie zuletzt gespeichert wurde und was nicht angekommen ist.',
      '{frame.yourWork}, in der ersten Leiste: ein Zeichen mit dem Namen des Ortes.',
      [],
      'Bevor Sie den Laptop zuklappen, sehen Sie auf das Zeichen. Es ist grün: Alles ist gespeichert.',
      '{key:Mod+S} speichert jetzt',
    ],
    'file.save': [
      'Eine Kopie als Datei speichern',
      'Eine Arbeitsdatei enthält die ganze Organisation mit allen Bildern, gleich welcher Bereich geöffnet ist. Behalten Sie sie als Sicherung, oder schicken Sie sie jemandem. Öffnen kann sie nur, wer ihr Passwort kennt.',
      '{menu.exportWorkingFile}, im Menü {menu.file}. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      [
        'Entscheiden Sie, ob die Namen von Personen mitgehen.',
        'Wählen Sie ein Passwort. Es lässt sich nirgends nachschlagen, also bewahren Sie es gut auf.',
      ],
      'Ihre Arbeit liegt nur in diesem Browser. Jeden Freitag machen Sie so ein Backup.',
      '{key:Mod+Shift+E}',
    ],
    'file.open': [
      'Eine Arbeitsdatei öffnen',
      'Bevor etwas ersetzt wird, fragt die App, wohin die Datei soll.',
      '{menu.open}, im Menü {menu.file}. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      [
        'Wählen Sie die Datei.',
        'Wählen Sie {openInto.newPlace}, damit das Geöffnete bleibt, wie es ist, oder lassen Sie die Datei an die Stelle dieses Bereichs treten.',
      ],
      'Ein Partner schickt Ihnen seine Landschaft. Sie öffnen sie an einem neuen Ort, neben Ihrer eigenen.',
      '{key:Mod+O}',
    ],
    'work.folder': [
      'Ihre Arbeit in einem Ordner aufbewahren',
      'In einem Ordner besteht Ihre Arbeit aus einfachen Dateien. Sie können sie synchronisieren, sichern und mit git ihren Verlauf führen. Nicht jeder Browser darf in Ordner schreiben; die Desktop-App kann es immer.',
      '{menu.connect}, im Menü {menu.file}. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      [
        'Wählen Sie einen leeren Ordner, oder einen, in dem schon Arbeit liegt.',
        'Arbeit aus diesem Browser kann mit hinein.',
      ],
      'Das Team führt seine Architektur neben dem Code, in einem Repository.',
      '{key:Mod+Shift+O}',
    ],
    'work.move': [
      'Ihre Arbeit an einen anderen Ort bringen',
      'Arbeit, die in diesem Browser begann, kann in einem Ordner weitergehen, oder auf einem Server, den Ihr Team teilt.',
      '{frame.moveIt}, im Panel, das {frame.yourWork} öffnet.',
      [
        'Wählen Sie den neuen Ort.',
        'Bietet die App nicht an, Ihre Arbeit mitzukopieren, speichern Sie sie als Arbeitsdatei, und öffnen Sie diese am neuen Ort.',
      ],
      'Sie haben es allein ausprobiert. Jetzt machen zwei andere mit, und Ihre Boards ziehen auf den Server um.',
    ],
    'file.snapshot': [
      'Eine Momentaufnahme festhalten',
      'Eine Momentaufnahme ist ein Punkt, zu dem Sie zurückkehren können. Die App schlägt aus Ihren Änderungen eine Beschreibung vor.',
      '{menu.snapshot}, im Menü {menu.file}. In einem Browser steht dieses Menü am Ende der ersten Leiste.',
      ['Sagen Sie in wenigen Worten, was sich geändert hat.', 'Drücken Sie auf {history.take}.'],
      'Vor dem großen Aufräumen halten Sie eine Momentaufnahme fest: „Wie im Mai besprochen“.',
    ],
    'file.history': [
      'Zurückblicken auf das, was sich geändert hat',
      'Der Verlauf sagt zu jeder Momentaufnahme, was dazukam, sich änderte und verschwand, durch wen und wann.',
      '{frame.more}, dann {history.title}.',
      [
        'Wählen Sie statt {history.everything} eine Ansicht oder eine Entscheidung, wenn nur diese zählt.',
        'Drücken Sie auf eine Momentaufnahme, um zu lesen, was sich geändert hat.',
      ],
      'Seit wann läuft die Letter press aus? Der Verlauf des Bereichs weiß es.',
    ],
    'file.restore': [
      'Zurückholen, was war',
      'Holen Sie eine Ansicht, einen Text oder den ganzen Bereich so zurück, wie er bei einer Momentaufnahme stand. Es lässt sich rückgängig machen.',
      '{history.title}: Öffnen Sie eine Momentaufnahme.',
      [
        'Für den ganzen Bereich wählen Sie {history.restoreProject} im Menü der Momentaufnahme.',
        'Für eine Ansicht oder einen Text wählen Sie zuerst diese statt {history.everything}. Dann bietet die Momentaufnahme {history.restore}.',
      ],
      'Gestern hat jemand das falsche Board gelöscht. Sie holen es zurück, und der Rest bleibt, wie er ist.',
    ],
    'work.conflict': [
      'Zwischen zwei Fassungen wählen',
      'Wenn jemand anders denselben Bereich geändert hat, wird nichts überschrieben. Ein Hinweis oben lässt Sie wählen.',
      'Der Hinweis {shell.changedElsewhere}, oben.',
      [
        'Drücken Sie im Zweifel auf {shell.saveACopy}: Dann geht nichts verloren.',
        'Drücken Sie auf {shell.keepMine} oder {shell.takeTheirs}.',
      ],
      'Sie hatten denselben Bereich in zwei Tabs offen. Sie nehmen die andere Fassung, denn hier haben Sie nichts geändert.',
    ],
    'work.notSaved': [
      'Wenn etwas nicht gespeichert wurde',
      'Das Panel Ihrer Arbeit nennt jede Änderung, die abgelehnt wurde, mit dem Grund. Sie bleibt dort, bis Sie entscheiden.',
      '{frame.yourWork}, in der ersten Leiste.',
      [
        'Lesen Sie, warum, und beheben Sie es, wenn Sie können.',
        'Drücken Sie auf {common.tryAgain}, oder auf {work.putBack}, um die Änderung zu verwerfen.',
      ],
      'Die Festplatte war voll. Sie schaffen Platz und versuchen es noch einmal.',
    ],
    'work.remote': [
      'Einen Ordner mit seinem Remote synchronisieren',
      'Ist der Ordner ein git-Repository mit einem Remote, kann die App beim Öffnen Änderungen holen und jede Momentaufnahme senden.',
      '{prefs.thisMachine}, in den Einstellungen.',
      [],
      'Drei Architektinnen teilen sich ein Repository und bekommen die Momentaufnahmen der anderen.',
    ],
  },
  background: [
    {
      title: 'Wo Arbeit aufbewahrt wird',
      text: `| Ort | Wer herankommt | Worauf Sie achten |
| --- | --- | --- |
| Dieser Browser | Nur Sie, auf diesem Computer | Wer die Daten des Browsers löscht, löscht auch die Arbeit. Speichern Sie ab und zu eine Kopie. |
| Ein Ordner | Wer den Ordner öffnen kann | Synchronisieren Sie ihn, oder bewahren Sie woanders eine Kopie auf. |
| Ein Server | Ihre Kolleginnen und Kollegen, soweit sie dürfen | Änderungen werden sofort gesendet. Ohne Verbindung warten sie auf Ihrem Computer. |
| Nirgends | Nur diese Seite | Das Beispiel etwa. Es ist weg, wenn Sie die Seite schließen. |

{frame.yourWork} sagt, welcher Ort geöffnet ist.`,
    },
    {
      title: 'Was eine Arbeitsdatei enthält',
      text: `Eine Arbeitsdatei enthält alle Bereiche der Organisation: Ansichten, Einträge, Texte, Kommentare und Bilder. Der Verlauf bleibt zurück. Sie entscheiden, ob die Namen von Personen mitgehen; ohne sie bleiben die Rollen, mit einem Kürzel anstelle des Namens. Namen, die jemand in einen Text oder ein Feld getippt hat, bleiben stehen.`,
    },
  ],
}
