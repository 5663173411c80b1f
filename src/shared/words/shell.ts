import type { WordRows } from './wordRows.ts'

export const shellWords: WordRows = {
  'browser.beforeBringingAgain': {
    en: 'Before bringing this over again from this browser’s earlier storage',
    nl: 'Voordat dit opnieuw uit de eerdere opslag van deze browser werd overgenomen',
    de: 'Vor der erneuten Übernahme aus dem früheren Speicher dieses Browsers',
  },
  'browser.broughtOver': {
    en: 'Brought over from this browser’s earlier storage',
    nl: 'Overgenomen uit de eerdere opslag van deze browser',
    de: 'Aus dem früheren Speicher dieses Browsers übernommen',
  },
  'browser.broughtOverAgain': {
    en: 'Brought over again from this browser’s earlier storage',
    nl: 'Opnieuw overgenomen uit de eerdere opslag van deze browser',
    de: 'Erneut aus dem früheren Speicher dieses Browsers übernommen',
  },
  'browser.earlierAsking': {
    en: 'This browser still holds work from an earlier version of the app. Bring it over?',
    nl: 'Deze browser heeft nog werk van een eerdere versie van de app. Wil je het overnemen?',
    de: 'Dieser Browser enthält noch Arbeit aus einer früheren Version der App. Übernehmen?',
  },
  'browser.earlierBring': {
    en: 'Bring it over',
    nl: 'Overnemen',
    de: 'Übernehmen',
  },
  'browser.earlierBringAt': {
    en: 'Bring it over: {path}',
    nl: 'Overnemen: {path}',
    de: 'Übernehmen: {path}',
  },
  'browser.earlierBrought': {
    en: 'The earlier work was brought over. What stood there before is in the history.',
    nl: 'Het eerdere werk is overgenomen. Wat er stond, vind je in de geschiedenis.',
    de: 'Die frühere Arbeit wurde übernommen. Was vorher dort stand, finden Sie im Verlauf.',
  },
  'browser.earlierDiverged': {
    en: '{path} was changed here and in an earlier version of the app. Which one do you want?',
    nl: '{path} is hier gewijzigd en ook in een eerdere versie van de app. Welke wil je?',
    de: '{path} wurde hier und in einer früheren Version der App geändert. Welche Fassung möchten Sie?',
  },
  'browser.earlierLeave': {
    en: 'Keep what is here',
    nl: 'Houden wat hier staat',
    de: 'Behalten, was hier steht',
  },
  'browser.earlierLeaveAt': {
    en: 'Keep what is here: {path}',
    nl: 'Houden wat hier staat: {path}',
    de: 'Behalten, was hier steht: {path}',
  },
  'browser.earlierLeft': {
    en: 'What is here stays as it is.',
    nl: 'Wat hier staat, blijft zoals het is.',
    de: 'Was hier steht, bleibt, wie es ist.',
  },
  'browser.earlierLeftBehind': {
    en: 'Not all work of the earlier version could be read. It was left where it is: {paths}',
    nl: 'Niet al het werk van de eerdere versie was te lezen. Het is blijven staan: {paths}',
    de: 'Nicht die ganze Arbeit der früheren Version war lesbar. Sie blieb, wo sie ist: {paths}',
  },
  'browser.earlierRefused': {
    en: 'Work of the earlier version was not brought over, because what stands there now cannot be read: {paths}',
    nl: 'Werk van de eerdere versie is niet overgenomen, omdat niet te lezen is wat er nu staat: {paths}',
    de: 'Arbeit der früheren Version wurde nicht übernommen, weil nicht lesbar ist, was jetzt dort steht: {paths}',
  },
  'browser.historyAuthor': {
    en: 'This browser',
    nl: 'Deze browser',
    de: 'Dieser Browser',
  },
  'browser.historyNote': {
    en: 'The history is kept in this browser, with the work.',
    nl: 'De geschiedenis staat in deze browser, bij het werk.',
    de: 'Der Verlauf liegt in diesem Browser, bei der Arbeit.',
  },
  'browser.keepFailed': {
    en: 'This browser did not keep the change, so it is not saved.',
    nl: 'Deze browser heeft de wijziging niet bewaard, dus ze is niet opgeslagen.',
    de: 'Dieser Browser hat die Änderung nicht behalten, sie ist also nicht gespeichert.',
  },
  'browser.notKeeping': {
    en: 'This browser keeps nothing for this app. Your work is gone when you close or reload this page, so save a copy.',
    nl: 'Deze browser bewaart niets voor deze app. Je werk is weg zodra je deze pagina sluit of opnieuw laadt; sla dus een kopie op.',
    de: 'Dieser Browser behält nichts für diese App. Ihre Arbeit ist weg, sobald Sie diese Seite schließen oder neu laden. Speichern Sie also eine Kopie.',
  },
  'browser.refusedWord': {
    en: 'Not saved — the browser refused',
    nl: 'Niet opgeslagen — de browser weigerde',
    de: 'Nicht gespeichert — der Browser hat abgelehnt',
  },
  'browser.risk': {
    en: 'Whoever clears this browser’s data clears this work too. Save a copy now and then.',
    nl: 'Wie de gegevens van deze browser wist, wist ook dit werk. Sla af en toe een kopie op.',
    de: 'Wer die Daten dieses Browsers löscht, löscht auch diese Arbeit. Speichern Sie ab und zu eine Kopie.',
  },
  'browser.shownFromOlder': {
    en: 'This browser keeps nothing for this app now. You see what an earlier version kept; changes are gone when you close or reload this page, so save a copy.',
    nl: 'Deze browser bewaart nu niets voor deze app. Je ziet wat een eerdere versie heeft bewaard; wijzigingen zijn weg zodra je deze pagina sluit of opnieuw laadt. Sla dus een kopie op.',
    de: 'Dieser Browser behält derzeit nichts für diese App. Sie sehen, was eine frühere Version behalten hat; Änderungen sind weg, sobald Sie diese Seite schließen oder neu laden. Speichern Sie also eine Kopie.',
  },
  'browser.stillAnswering': {
    en: 'This browser has not opened your saved work yet. It appears here as soon as it does.',
    nl: 'Deze browser heeft je opgeslagen werk nog niet geopend. Het verschijnt hier zodra dat lukt.',
    de: 'Dieser Browser hat Ihre gespeicherte Arbeit noch nicht geöffnet. Sie erscheint hier, sobald es so weit ist.',
  },
  'browser.where': {
    en: 'In this browser, on this machine',
    nl: 'In deze browser, op deze machine',
    de: 'In diesem Browser, auf diesem Gerät',
  },
  'example.band': {
    en: 'You are looking around in an example. Nothing you change here is kept.',
    nl: 'Je kijkt rond in een voorbeeld. Wat je hier wijzigt wordt niet bewaard.',
    de: 'Sie sehen sich in einem Beispiel um. Was Sie hier ändern, wird nicht aufbewahrt.',
  },
  'example.keep': { en: 'Keep this example', nl: 'Dit voorbeeld bewaren', de: 'Dieses Beispiel behalten' },
  'example.keepAsk': {
    en: 'Keep a copy beside your own work?',
    nl: 'Een kopie naast je eigen werk bewaren?',
    de: 'Eine Kopie neben Ihrer eigenen Arbeit behalten?',
  },
  'example.keepAskDetail': {
    en: 'Your organisation holds work already, so the example gets a scope of its own in it.',
    nl: 'Je organisatie bevat al werk, dus het voorbeeld krijgt daarin een eigen scope.',
    de: 'Ihre Organisation enthält bereits Arbeit, daher erhält das Beispiel darin einen eigenen Bereich.',
  },
  'example.keepCopy': { en: 'Keep a copy', nl: 'Een kopie bewaren', de: 'Eine Kopie behalten' },
  'example.keepNot': { en: 'Do not keep it', nl: 'Niet bewaren', de: 'Nicht behalten' },
  'example.keepUnder': {
    en: 'Keep it in a scope of its own',
    nl: 'In een eigen scope bewaren',
    de: 'In einem eigenen Bereich behalten',
  },
  'example.keepUnwritten': {
    en: 'Nothing was kept: your last changes could not be written first. {reason}',
    nl: 'Er is niets bewaard: je laatste wijzigingen konden niet eerst worden opgeslagen. {reason}',
    de: 'Es wurde nichts behalten: Ihre letzten Änderungen konnten nicht zuerst gespeichert werden. {reason}',
  },
  'example.kept': {
    en: 'The example is now your organisation.',
    nl: 'Het voorbeeld is nu jouw organisatie.',
    de: 'Das Beispiel ist jetzt Ihre Organisation.',
  },
  'example.keptUnder': {
    en: 'The example is kept as the scope {name}.',
    nl: 'Het voorbeeld is bewaard als de scope {name}.',
    de: 'Das Beispiel wurde als Bereich {name} behalten.',
  },
  'example.leave': { en: 'Leave the example', nl: 'Het voorbeeld verlaten', de: 'Das Beispiel verlassen' },
  'example.markedBecause': {
    en: 'It came with the example.',
    nl: 'Het hoorde bij het voorbeeld.',
    de: 'Es gehörte zum Beispiel.',
  },
  'example.titleWord': { en: 'Example', nl: 'Voorbeeld', de: 'Beispiel' },
  'memory.historyAuthor': {
    en: 'This session',
    nl: 'Deze sessie',
    de: 'Diese Sitzung',
  },
  'memory.historyNote': {
    en: 'The history lasts as long as this page.',
    nl: 'De geschiedenis blijft zolang deze pagina open is.',
    de: 'Der Verlauf bleibt, solange diese Seite offen ist.',
  },
  'memory.risk': {
    en: 'Your work is gone when you close or reload this page. Save a copy to keep it.',
    nl: 'Je werk is weg zodra je deze pagina sluit of opnieuw laadt. Sla een kopie op om het te houden.',
    de: 'Ihre Arbeit ist weg, sobald Sie diese Seite schließen oder neu laden. Speichern Sie eine Kopie, um sie zu behalten.',
  },
  'memory.where': {
    en: 'Nowhere: only in this open page',
    nl: 'Nergens: alleen in deze open pagina',
    de: 'Nirgends: nur in dieser offenen Seite',
  },
  'share.copied': { en: 'Link copied', nl: 'Link gekopieerd', de: 'Link kopiert' },
  'share.copy': { en: 'Copy link', nl: 'Link kopiëren', de: 'Link kopieren' },
  'share.copyFailed': {
    en: 'The link could not be copied. Select it and copy it yourself.',
    nl: 'De link kon niet worden gekopieerd. Selecteer hem en kopieer hem zelf.',
    de: 'Der Link konnte nicht kopiert werden. Markieren und kopieren Sie ihn selbst.',
  },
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
  'shell.activity': { en: 'Activity', nl: 'Activiteit', de: 'Aktivität' },
  'shell.badScopePath': {
    en: 'That scope has no usable address ({path}), so it cannot be saved.',
    nl: 'Die scope heeft geen bruikbaar adres ({path}) en kan dus niet worden opgeslagen.',
    de: 'Dieser Bereich hat keine brauchbare Adresse ({path}) und kann deshalb nicht gespeichert werden.',
  },
  'shell.bootFailed': {
    en: 'The app could not start',
    nl: 'De app kon niet starten',
    de: 'Die App konnte nicht starten',
  },
  'shell.bootFailedNote': {
    en: 'Your saved work was not touched. Reload the page, or start without going back to where you were.',
    nl: 'Je opgeslagen werk is niet aangeraakt. Laad de pagina opnieuw, of begin zonder terug te gaan naar waar je was.',
    de: 'Ihre gespeicherte Arbeit wurde nicht angetastet. Laden Sie die Seite neu, oder beginnen Sie, ohne an die letzte Stelle zurückzukehren.',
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
  'shell.orphanOne': {
    en: 'The view “{name}” was deleted too: it was about what you deleted.',
    nl: 'De weergave “{name}” is mee verwijderd: ze ging over wat je hebt verwijderd.',
    de: 'Die Ansicht „{name}“ wurde mitgelöscht: Sie zeigte, was Sie gelöscht haben.',
  },
  'shell.orphanOther': {
    en: '{count} views were deleted too: they were about what you deleted.',
    nl: '{count} weergaven zijn mee verwijderd: ze gingen over wat je hebt verwijderd.',
    de: '{count} Ansichten wurden mitgelöscht: Sie zeigten, was Sie gelöscht haben.',
  },
  'shell.pendingPartly': {
    en: 'Changes that had not been saved last time were put back, but not all of them: some no longer fit what was changed since.',
    nl: 'Wijzigingen die de vorige keer niet waren opgeslagen zijn teruggezet, maar niet allemaal: sommige pasten niet meer bij wat sindsdien is gewijzigd.',
    de: 'Änderungen, die beim letzten Mal nicht gespeichert wurden, sind wiederhergestellt, aber nicht alle: Einige passten nicht mehr zu dem, was seitdem geändert wurde.',
  },
  'shell.pendingRecovered': {
    en: 'Changes that had not been saved last time were put back.',
    nl: 'Wijzigingen die de vorige keer niet waren opgeslagen zijn teruggezet.',
    de: 'Änderungen, die beim letzten Mal nicht gespeichert wurden, sind wiederhergestellt.',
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
  'shell.problemDetails': { en: 'What went wrong', nl: 'Wat er misging', de: 'Was schiefgegangen ist' },
  'shell.readOnlyRefused': {
    en: 'Nothing was changed: you may read this scope, but not change it.',
    nl: 'Er is niets gewijzigd: je mag deze scope lezen, maar niet wijzigen.',
    de: 'Es wurde nichts geändert: Sie dürfen diesen Bereich lesen, aber nicht ändern.',
  },
  'shell.reload': { en: 'Reload', nl: 'Opnieuw laden', de: 'Neu laden' },
  'shell.saveACopy': {
    en: 'Save a copy of mine',
    nl: 'Een kopie van de mijne opslaan',
    de: 'Eine Kopie von meiner speichern',
  },
  'shell.scopeGone': {
    en: 'This scope no longer exists. Somebody may have moved or deleted it.',
    nl: 'Deze scope bestaat niet meer. Misschien heeft iemand hem verplaatst of verwijderd.',
    de: 'Diesen Bereich gibt es nicht mehr. Vielleicht hat ihn jemand verschoben oder gelöscht.',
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
  'shell.sourceBrowser': {
    en: 'This browser',
    nl: 'Deze browser',
    de: 'Dieser Browser',
  },
  'shell.sourceMemory': {
    en: 'Not kept',
    nl: 'Niet bewaard',
    de: 'Nicht behalten',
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
  'shell.sourceTipBrowser': {
    en: 'Your work is kept in this browser, on this machine.',
    nl: 'Je werk staat in deze browser, op deze machine.',
    de: 'Ihre Arbeit liegt in diesem Browser, auf diesem Gerät.',
  },
  'shell.sourceTipMemory': {
    en: 'Your work is in this open page only, and gone when you close it.',
    nl: 'Je werk staat alleen in deze open pagina en is weg zodra je die sluit.',
    de: 'Ihre Arbeit liegt nur in dieser offenen Seite und ist weg, sobald Sie sie schließen.',
  },
  'shell.startFresh': {
    en: 'Start at the organisation',
    nl: 'Beginnen bij de organisatie',
    de: 'Bei der Organisation beginnen',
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
  'shell.storageNearlyFull': {
    en: 'This browser’s room for this app is {percent}% full. Save a copy, and free some space for this site in the browser’s settings.',
    nl: 'De ruimte van deze browser voor deze app is voor {percent}% gevuld. Sla een kopie op en maak ruimte vrij voor deze site in de instellingen van de browser.',
    de: 'Der Platz dieses Browsers für diese App ist zu {percent} % belegt. Speichern Sie eine Kopie und geben Sie in den Einstellungen des Browsers Platz für diese Website frei.',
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
  'shell.unsettledFirst': {
    en: 'This scope was changed elsewhere too. Choose which version stays, then try again.',
    nl: 'Deze scope is ook elders gewijzigd. Kies welke versie blijft, en probeer het opnieuw.',
    de: 'Dieser Bereich wurde auch anderswo geändert. Wählen Sie, welche Fassung bleibt, und versuchen Sie es erneut.',
  },
  'shell.workingFilePartMissing': {
    en: 'The part of the app that reads and writes working files could not be loaded. Check your connection and try again.',
    nl: 'Het deel van de app dat werkbestanden leest en schrijft, kon niet worden geladen. Controleer je verbinding en probeer het opnieuw.',
    de: 'Der Teil der App, der Arbeitsdateien liest und schreibt, konnte nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  },
}
