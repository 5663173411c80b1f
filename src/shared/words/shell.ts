import type { WordRows } from './wordRows.ts'

export const shellWords: WordRows = {
  'share.copy': { en: 'Copy link', nl: 'Link kopiëren', de: 'Link kopieren' },
  'share.example': {
    en: 'This is an example that stands in this window only, so no link leads to it.',
    nl: 'Dit is een voorbeeld dat alleen in dit venster staat, dus er leidt geen link naartoe.',
    de: 'Dies ist ein Beispiel, das nur in diesem Fenster steht; deshalb führt kein Link dorthin.',
  },
  'share.handOver': {
    en: 'To hand the work over, save a copy as a working file and send that.',
    nl: 'Wil je het werk overdragen, sla dan een kopie op als werkbestand en stuur dat.',
    de: 'Um die Arbeit weiterzugeben, speichern Sie eine Kopie als Arbeitsdatei und senden Sie diese.',
  },
  'share.linkLabel': { en: 'Link', nl: 'Link', de: 'Link' },
  'share.noAddress': {
    en: 'This work is kept on this machine only, so a link would lead others nowhere.',
    nl: 'Dit werk staat alleen op deze computer, dus een link brengt anderen nergens.',
    de: 'Diese Arbeit liegt nur auf diesem Rechner; ein Link würde andere nirgendwohin führen.',
  },
  'share.noAddressAt': {
    en: 'This work is kept in {place}, where a link would lead others nowhere.',
    nl: 'Dit werk staat in {place}; een link brengt anderen daar niet.',
    de: 'Diese Arbeit liegt in {place}; ein Link würde andere nicht dorthin führen.',
  },
  'share.noLinkTitle': {
    en: 'No link leads here',
    nl: 'Hier leidt geen link naartoe',
    de: 'Hierher führt kein Link',
  },
  'share.noPlace': {
    en: 'This screen has no link of its own. Open a view or a record, and share that.',
    nl: 'Dit scherm heeft geen eigen link. Open een weergave of een record en deel dat.',
    de: 'Diese Anzeige hat keinen eigenen Link. Öffnen Sie eine Ansicht oder einen Eintrag und teilen Sie diesen.',
  },
  'share.title': { en: 'Link to this place', nl: 'Link naar deze plek', de: 'Link zu dieser Stelle' },
  'share.what': {
    en: 'Whoever may open this work comes to this very place with it.',
    nl: 'Wie dit werk mag openen, komt er precies op deze plek mee uit.',
    de: 'Wer diese Arbeit öffnen darf, gelangt damit genau an diese Stelle.',
  },
  'shell.badScopePath': {
    en: 'That scope has no usable address ({path}), so it cannot be saved.',
    nl: 'Die scope heeft geen bruikbaar adres ({path}) en kan dus niet worden opgeslagen.',
    de: 'Dieser Bereich hat keine brauchbare Adresse ({path}) und kann deshalb nicht gespeichert werden.',
  },
  'shell.changedThere': {
    en: 'This was changed elsewhere since you opened it.',
    nl: 'Dit is elders gewijzigd sinds je het opende.',
    de: 'Dies wurde anderswo geändert, seit Sie es geöffnet haben.',
  },
  'shell.conflictThere': {
    en: 'This was changed elsewhere while you were changing it too. Choose which version stays.',
    nl: 'Dit is elders gewijzigd terwijl jij het ook wijzigde. Kies welke versie blijft.',
    de: 'Dies wurde anderswo geändert, während auch Sie es geändert haben. Wählen Sie, welche Fassung bleibt.',
  },
  'shell.copyDiagnostics': {
    en: 'Copy diagnostics',
    nl: 'Diagnostische gegevens kopiëren',
    de: 'Diagnosedaten kopieren',
  },
  'shell.copyFailed': { en: 'Copying failed', nl: 'Kopiëren is mislukt', de: 'Kopieren fehlgeschlagen' },
  'shell.crashed': {
    en: 'This part of the screen stopped working',
    nl: 'Dit deel van het scherm werkt niet meer',
    de: 'Dieser Teil der Anzeige funktioniert nicht mehr',
  },
  'shell.crashedNote': {
    en: 'Your saved work is safe. Reload to go on; if it happens again, the diagnostics help to find out why.',
    nl: 'Je opgeslagen werk is veilig. Laad opnieuw om verder te gaan; gebeurt het weer, dan helpen de diagnostische gegevens om de oorzaak te vinden.',
    de: 'Ihre gespeicherte Arbeit ist sicher. Laden Sie neu, um weiterzuarbeiten; geschieht es wieder, helfen die Diagnosedaten, den Grund zu finden.',
  },
  'shell.diagnosticsCopied': { en: 'Copied', nl: 'Gekopieerd', de: 'Kopiert' },
  'shell.diskFull': {
    en: 'The disk that folder is on is full. Free some space on it.',
    nl: 'De schijf waarop die map staat is vol. Maak er ruimte op vrij.',
    de: 'Das Laufwerk, auf dem dieser Ordner liegt, ist voll. Schaffen Sie dort Platz.',
  },
  'shell.folderNoAccess': {
    en: 'This app may not write in that folder: it is read-only, or kept from this app. Give it write access, or work from another folder.',
    nl: 'Deze app mag niet schrijven in die map: ze is alleen-lezen, of afgeschermd voor deze app. Geef schrijftoegang, of werk vanuit een andere map.',
    de: 'Diese App darf in diesem Ordner nicht schreiben: Er ist schreibgeschützt oder für diese App gesperrt. Geben Sie Schreibzugriff oder arbeiten Sie in einem anderen Ordner.',
  },
  'shell.folderUnavailable': {
    en: 'That folder is not available. Choose it again, or reconnect the drive it is on.',
    nl: 'Die map is niet beschikbaar. Kies de map opnieuw, of sluit de schijf waarop ze staat weer aan.',
    de: 'Dieser Ordner ist nicht verfügbar. Wählen Sie ihn erneut aus oder schließen Sie das Laufwerk wieder an, auf dem er liegt.',
  },
  'shell.gitMissing': {
    en: 'The history needs git on this machine. Install git, then try again.',
    nl: 'Voor de geschiedenis is git nodig op deze computer. Installeer git en probeer het opnieuw.',
    de: 'Für den Verlauf wird git auf diesem Rechner benötigt. Installieren Sie git und versuchen Sie es erneut.',
  },
  'shell.gitRefused': {
    en: 'git was not run in this folder: {reason}',
    nl: 'git is niet uitgevoerd in deze map: {reason}',
    de: 'git wurde in diesem Ordner nicht ausgeführt: {reason}',
  },
  'shell.gitTooOld': {
    en: 'The history needs git 2.26 or newer on this machine. Update git, then try again.',
    nl: 'Voor de geschiedenis is git 2.26 of nieuwer nodig op deze computer. Werk git bij en probeer het opnieuw.',
    de: 'Für den Verlauf wird git 2.26 oder neuer auf diesem Rechner benötigt. Aktualisieren Sie git und versuchen Sie es erneut.',
  },
  'shell.historyDetached': {
    en: 'Nothing was recorded: the history of this folder is not on a branch, so a version recorded now would belong to none. Switch to a branch first, then record again.',
    nl: 'Er is niets vastgelegd: de geschiedenis van deze map staat op geen branch, dus een versie die nu wordt vastgelegd zou nergens bij horen. Ga eerst naar een branch, en leg daarna opnieuw vast.',
    de: 'Es wurde nichts festgehalten: Der Verlauf dieses Ordners steht auf keinem Branch, eine jetzt festgehaltene Version würde also zu keinem gehören. Wechseln Sie zuerst auf einen Branch und halten Sie den Stand dann erneut fest.',
  },
  'shell.historyFailed': {
    en: 'The history of this folder could not be read or written. The diagnostics say why.',
    nl: 'De geschiedenis van deze map kon niet worden gelezen of geschreven. In de diagnostische gegevens staat waarom.',
    de: 'Der Verlauf dieses Ordners konnte nicht gelesen oder geschrieben werden. Den Grund nennen die Diagnosedaten.',
  },
  'shell.historyMidway': {
    en: 'Nothing was recorded: the history of this folder is part way through a merge, a rebase or another change of its own. Finish or abandon that first, then record again.',
    nl: 'Er is niets vastgelegd: de geschiedenis van deze map zit midden in een merge, een rebase of een andere eigen wijziging. Rond die eerst af of breek haar af, en leg daarna opnieuw vast.',
    de: 'Es wurde nichts festgehalten: Der Verlauf dieses Ordners steckt mitten in einem Merge, einem Rebase oder einer anderen eigenen Änderung. Schließen Sie diese zuerst ab oder brechen Sie sie ab, und halten Sie den Stand dann erneut fest.',
  },
  'shell.keepMine': {
    en: 'Keep mine',
    nl: 'De mijne houden',
    de: 'Meine behalten',
  },
  'shell.keptAgain': {
    en: 'Everything is saved again.',
    nl: 'Alles wordt weer opgeslagen.',
    de: 'Alles wird wieder gespeichert.',
  },
  'shell.laterNotReplaced': {
    en: 'This scope was not changed: a later version of the app wrote it, and this one cannot read all of it. Update the app, and open the scope again.',
    nl: 'Deze scope is niet gewijzigd: een nieuwere versie van de app heeft hem geschreven, en deze versie kan hem niet helemaal lezen. Werk de app bij en open de scope opnieuw.',
    de: 'Dieser Bereich wurde nicht geändert: Eine neuere Version der App hat ihn geschrieben, und diese kann ihn nicht vollständig lesen. Aktualisieren Sie die App und öffnen Sie den Bereich erneut.',
  },
  'shell.notKept': {
    en: 'That change was not saved.',
    nl: 'Die wijziging is niet opgeslagen.',
    de: 'Diese Änderung wurde nicht gespeichert.',
  },
  'shell.placeGone': {
    en: 'What that link showed is no longer there. This is the nearest place.',
    nl: 'Wat die link toonde is er niet meer. Dit is de dichtstbijzijnde plek.',
    de: 'Was dieser Link zeigte, gibt es nicht mehr. Dies ist der nächstgelegene Ort.',
  },
  'shell.placeNoScope': {
    en: 'There is no scope at {scope} any more. This is the organisation.',
    nl: 'Er is geen scope meer op {scope}. Dit is de organisatie.',
    de: 'Unter {scope} gibt es keinen Bereich mehr. Dies ist die Organisation.',
  },
  'shell.placeNoScopeSettings': {
    en: 'There is no scope at {scope} any more. These are the settings of the organisation.',
    nl: 'Er is geen scope meer op {scope}. Dit zijn de instellingen van de organisatie.',
    de: 'Unter {scope} gibt es keinen Bereich mehr. Dies sind die Einstellungen der Organisation.',
  },
  'shell.placeUnknown': {
    en: 'That address names no place in this app.',
    nl: 'Dat adres noemt geen plek in deze app.',
    de: 'Diese Adresse nennt keinen Ort in dieser App.',
  },
  'shell.reload': { en: 'Reload', nl: 'Opnieuw laden', de: 'Neu laden' },
  'shell.saveACopy': {
    en: 'Save a copy of mine',
    nl: 'Een kopie van de mijne opslaan',
    de: 'Eine Kopie von meiner speichern',
  },
  'shell.scopeMoved': {
    en: 'Somebody changed this scope while this was being done, so nothing was written. Open it again and redo the change.',
    nl: 'Iemand heeft deze scope intussen gewijzigd, dus er is niets geschreven. Open hem opnieuw en doe de wijziging nog eens.',
    de: 'Jemand hat diesen Bereich inzwischen geändert, deshalb wurde nichts geschrieben. Öffnen Sie ihn erneut und wiederholen Sie die Änderung.',
  },
  'shell.scopeReadOnly': {
    en: 'Nothing was written: you may read this scope, but not change it. Ask somebody who may change it.',
    nl: 'Er is niets geschreven: je mag deze scope lezen, maar niet wijzigen. Vraag het iemand die dat wel mag.',
    de: 'Es wurde nichts geschrieben: Sie dürfen diesen Bereich lesen, aber nicht ändern. Fragen Sie jemanden, der ihn ändern darf.',
  },
  'shell.sourceNotOpened': {
    en: 'The place where your work is kept could not be opened: {message}',
    nl: 'De plek waar je werk staat kon niet worden geopend: {message}',
    de: 'Der Ort, an dem Ihre Arbeit liegt, konnte nicht geöffnet werden: {message}',
  },
  'shell.sourceNotOpenedFault': {
    en: 'The place where your work is kept could not be opened, through a fault in this app.',
    nl: 'De plek waar je werk staat kon niet worden geopend, door een fout in deze app.',
    de: 'Der Ort, an dem Ihre Arbeit liegt, konnte wegen eines Fehlers in dieser App nicht geöffnet werden.',
  },
  'shell.storageBlocked': {
    en: 'Another tab still has an older version of this app open. Close or reload it, and this one carries on.',
    nl: 'In een ander tabblad is nog een oudere versie van deze app open. Sluit of herlaad dat tabblad, dan gaat dit verder.',
    de: 'In einem anderen Tab ist noch eine ältere Version dieser App geöffnet. Schließen Sie ihn oder laden Sie ihn neu, dann geht es hier weiter.',
  },
  'shell.storageFull': {
    en: 'This browser has no room left for this app, so nothing was saved. Save a copy, then free some space for this site in the browser’s settings.',
    nl: 'Deze browser heeft geen ruimte meer voor deze app, dus er is niets opgeslagen. Bewaar een kopie en maak daarna in de instellingen van de browser ruimte vrij voor deze site.',
    de: 'Dieser Browser hat keinen Platz mehr für diese App, deshalb wurde nichts gespeichert. Speichern Sie eine Kopie und schaffen Sie dann in den Browsereinstellungen Platz für diese Website.',
  },
  'shell.storageReload': {
    en: 'This page can no longer save in this browser: the app was updated in another tab, or the browser let go of its saved work. Reload the page to carry on.',
    nl: 'Deze pagina kan niet meer opslaan in deze browser: de app is in een ander tabblad bijgewerkt, of de browser heeft het opgeslagen werk losgelaten. Laad de pagina opnieuw om verder te gaan.',
    de: 'Diese Seite kann in diesem Browser nicht mehr speichern: Die App wurde in einem anderen Tab aktualisiert, oder der Browser hat die gespeicherte Arbeit freigegeben. Laden Sie die Seite neu, um weiterzuarbeiten.',
  },
  'shell.takeTheirs': {
    en: 'Take the other version',
    nl: 'De andere versie nemen',
    de: 'Die andere Fassung übernehmen',
  },
  'shell.unexpectedError': {
    en: 'Something went wrong in this app. Your last action may not have worked.',
    nl: 'Er ging iets mis in deze app. Je laatste handeling is misschien niet gelukt.',
    de: 'In dieser App ist etwas schiefgegangen. Ihre letzte Aktion hat möglicherweise nicht funktioniert.',
  },
  'shell.unreadableNotSaved': {
    en: 'This scope was not saved: part of it could not be read, and a change would have lost what it holds. Put it back from the history, or bring in a saved file.',
    nl: 'Deze scope is niet opgeslagen: een deel ervan kon niet worden gelezen, en een wijziging zou dat deel hebben gewist. Zet hem terug vanuit de geschiedenis, of haal een opgeslagen bestand binnen.',
    de: 'Dieser Bereich wurde nicht gespeichert: Ein Teil davon war nicht lesbar und wäre durch eine Änderung verloren gegangen. Stellen Sie ihn aus dem Verlauf wieder her oder holen Sie eine gespeicherte Datei herein.',
  },
}
