import type { WordRows } from './wordRows.ts'

/** Keys of history, changes, activity, folder, restore, sync. */
export const historyWords: WordRows = {
  'activity.agentRunPutBack': {
    en: 'Put back what {name} changed',
    nl: 'Teruggezet wat {name} heeft gewijzigd',
    de: 'Zurückgesetzt, was {name} geändert hat',
  },
  'activity.aspectScalesChanged': {
    en: 'Changed the rating scales',
    nl: 'Beoordelingsschalen gewijzigd',
    de: 'Bewertungsskalen geändert',
  },
  'activity.assignedAdded': {
    en: 'Assigned something to “{name}”',
    nl: 'Iets toegewezen aan “{name}”',
    de: 'Etwas „{name}“ zugeordnet',
  },
  'activity.assignmentAdded': {
    en: 'Assigned somebody in “{name}”',
    nl: 'Iemand toegewezen in “{name}”',
    de: 'Jemanden in „{name}“ zugeordnet',
  },
  'activity.assignmentChanged': {
    en: 'Changed an assignment in “{name}”',
    nl: 'Toewijzing in “{name}” gewijzigd',
    de: 'Zuordnung in „{name}“ geändert',
  },
  'activity.assignmentEnded': {
    en: 'Ended an assignment in “{name}”',
    nl: 'Toewijzing in “{name}” beëindigd',
    de: 'Zuordnung in „{name}“ beendet',
  },
  'activity.assignmentRemoved': {
    en: 'Removed an assignment from “{name}”',
    nl: 'Toewijzing uit “{name}” verwijderd',
    de: 'Zuordnung aus „{name}“ entfernt',
  },
  'activity.assignmentsAdded': {
    en: 'Added {count} assignments',
    nl: '{count} toewijzingen toegevoegd',
    de: '{count} Zuordnungen hinzugefügt',
  },
  'activity.assignmentsEnded': {
    en: 'Ended {count} assignments',
    nl: '{count} toewijzingen beëindigd',
    de: '{count} Zuordnungen beendet',
  },
  'activity.broughtIn': {
    en: 'Brought in {count} from a library',
    nl: '{count} uit een bibliotheek overgenomen',
    de: '{count} aus einer Bibliothek übernommen',
  },
  'activity.causeAdded': {
    en: 'Added the cause “{name}”',
    nl: 'Oorzaak “{name}” toegevoegd',
    de: 'Ursache „{name}“ hinzugefügt',
  },
  'activity.causeChanged': {
    en: 'Changed the cause “{name}”',
    nl: 'Oorzaak “{name}” gewijzigd',
    de: 'Ursache „{name}“ geändert',
  },
  'activity.causeMadeCause': {
    en: '“{name}” is no longer a root cause',
    nl: '“{name}” is geen grondoorzaak meer',
    de: '„{name}“ ist keine Grundursache mehr',
  },
  'activity.causeMadeRoot': {
    en: 'Made “{name}” a root cause',
    nl: 'Van “{name}” een grondoorzaak gemaakt',
    de: '„{name}“ zur Grundursache gemacht',
  },
  'activity.causeRemoved': {
    en: 'Removed the cause “{name}”',
    nl: 'Oorzaak “{name}” verwijderd',
    de: 'Ursache „{name}“ entfernt',
  },
  'activity.changed': { en: 'Changed the scope', nl: 'Scope gewijzigd', de: 'Bereich geändert' },
  'activity.checkMarkAdded': {
    en: 'Marked as intended: {type}',
    nl: 'Als bedoeld gemarkeerd: {type}',
    de: 'Als beabsichtigt markiert: {type}',
  },
  'activity.checkMarkRemoved': {
    en: 'No longer marked as intended: {type}',
    nl: 'Niet meer als bedoeld gemarkeerd: {type}',
    de: 'Nicht mehr als beabsichtigt markiert: {type}',
  },
  'activity.citationAdded': {
    en: 'Referred “{name}” to a principle',
    nl: '“{name}” naar een principe laten verwijzen',
    de: '„{name}“ auf ein Prinzip bezogen',
  },
  'activity.citationChanged': {
    en: 'Changed how “{name}” refers to a principle',
    nl: 'Verwijzing van “{name}” naar een principe gewijzigd',
    de: 'Bezug von „{name}“ auf ein Prinzip geändert',
  },
  'activity.citationRemoved': {
    en: 'Removed a reference of “{name}” to a principle',
    nl: 'Verwijzing van “{name}” naar een principe verwijderd',
    de: 'Bezug von „{name}“ auf ein Prinzip entfernt',
  },
  'activity.decisionAdded': {
    en: 'Added the decision “{name}”',
    nl: 'Besluit “{name}” toegevoegd',
    de: 'Entscheidung „{name}“ hinzugefügt',
  },
  'activity.decisionChanged': {
    en: 'Changed the decision “{name}”',
    nl: 'Besluit “{name}” gewijzigd',
    de: 'Entscheidung „{name}“ geändert',
  },
  'activity.decisionRemoved': {
    en: 'Removed the decision “{name}”',
    nl: 'Besluit “{name}” verwijderd',
    de: 'Entscheidung „{name}“ entfernt',
  },
  'activity.decisionRestored': {
    en: 'Put back the decision “{name}” as of {asOf}',
    nl: 'Besluit “{name}” teruggezet naar {asOf}',
    de: 'Entscheidung „{name}“ auf den Stand vom {asOf} gebracht',
  },
  'activity.descriptionRestored': {
    en: 'Put back the description of “{name}” as of {asOf}',
    nl: 'Beschrijving van “{name}” teruggezet naar {asOf}',
    de: 'Beschreibung von „{name}“ auf den Stand vom {asOf} gebracht',
  },
  'activity.diagramAdded': {
    en: 'Added the view “{name}”',
    nl: 'Weergave “{name}” toegevoegd',
    de: 'Ansicht „{name}“ hinzugefügt',
  },
  'activity.diagramChanged': {
    en: 'Changed the view “{name}”',
    nl: 'Weergave “{name}” gewijzigd',
    de: 'Ansicht „{name}“ geändert',
  },
  'activity.diagramDeleted': {
    en: 'Deleted the view “{name}”',
    nl: 'Weergave “{name}” verwijderd',
    de: 'Ansicht „{name}“ gelöscht',
  },
  'activity.diagramRenamed': {
    en: 'Renamed a view to “{name}”',
    nl: 'Weergave hernoemd naar “{name}”',
    de: 'Ansicht in „{name}“ umbenannt',
  },
  'activity.diagramRestored': {
    en: 'Put back the view “{name}” as of {asOf}',
    nl: 'Weergave “{name}” teruggezet naar {asOf}',
    de: 'Ansicht „{name}“ auf den Stand vom {asOf} gebracht',
  },
  'activity.diagramSettings': {
    en: 'Changed the settings of the view “{name}”',
    nl: 'Instellingen van weergave “{name}” gewijzigd',
    de: 'Einstellungen der Ansicht „{name}“ geändert',
  },
  'activity.elementAdded': { en: 'Added “{name}”', nl: '“{name}” toegevoegd', de: '„{name}“ hinzugefügt' },
  'activity.elementChanged': { en: 'Changed “{name}”', nl: '“{name}” gewijzigd', de: '„{name}“ geändert' },
  'activity.elementDeleted': { en: 'Deleted “{name}”', nl: '“{name}” verwijderd', de: '„{name}“ gelöscht' },
  'activity.elementLinked': {
    en: 'Linked “{name}” to its definition elsewhere',
    nl: '“{name}” gekoppeld aan de definitie elders',
    de: '„{name}“ mit der Definition an anderer Stelle verknüpft',
  },
  'activity.elementRated': { en: 'Rated “{name}”', nl: '“{name}” beoordeeld', de: '„{name}“ bewertet' },
  'activity.elementRenamed': {
    en: 'Renamed “{name}” to “{to}”',
    nl: '“{name}” hernoemd naar “{to}”',
    de: '„{name}“ in „{to}“ umbenannt',
  },
  'activity.elementRenamedTo': {
    en: 'Named something “{to}”',
    nl: 'Iets “{to}” genoemd',
    de: 'Etwas „{to}“ genannt',
  },
  'activity.evaluationAdded': {
    en: 'Added an evaluation of “{name}”',
    nl: 'Bewertung van “{name}” toegevoegd',
    de: 'Bewertung von „{name}“ hinzugefügt',
  },
  'activity.evaluationChanged': {
    en: 'Changed the evaluation of “{name}”',
    nl: 'Bewertung van “{name}” gewijzigd',
    de: 'Bewertung von „{name}“ geändert',
  },
  'activity.evaluationRemoved': {
    en: 'Removed the evaluation of “{name}”',
    nl: 'Bewertung van “{name}” verwijderd',
    de: 'Bewertung von „{name}“ entfernt',
  },
  'activity.experimentAdded': {
    en: 'Added the experiment “{name}”',
    nl: 'Experiment “{name}” toegevoegd',
    de: 'Experiment „{name}“ hinzugefügt',
  },
  'activity.experimentChanged': {
    en: 'Changed the experiment “{name}”',
    nl: 'Experiment “{name}” gewijzigd',
    de: 'Experiment „{name}“ geändert',
  },
  'activity.experimentRemoved': {
    en: 'Removed the experiment “{name}”',
    nl: 'Experiment “{name}” verwijderd',
    de: 'Experiment „{name}“ entfernt',
  },
  'activity.groupChanged': {
    en: 'Changed the group “{name}”',
    nl: 'Groep “{name}” gewijzigd',
    de: 'Gruppe „{name}“ geändert',
  },
  'activity.groupRemoved': {
    en: 'Removed the group “{name}”',
    nl: 'Groep “{name}” verwijderd',
    de: 'Gruppe „{name}“ entfernt',
  },
  'activity.layoutChanged': { en: 'Changed the layout', nl: 'Indeling gewijzigd', de: 'Anordnung geändert' },
  'activity.matchedIn': {
    en: 'Matched {count} with a library',
    nl: '{count} aan een bibliotheek gekoppeld',
    de: '{count} einer Bibliothek zugeordnet',
  },
  'activity.movedMany': {
    en: 'Placed {count} elements',
    nl: '{count} elementen geplaatst',
    de: '{count} Elemente platziert',
  },
  'activity.movedOne': { en: 'Placed an element', nl: 'Element geplaatst', de: 'Element platziert' },
  'activity.observationAdded': {
    en: 'Added the observation “{name}”',
    nl: 'Observatie “{name}” toegevoegd',
    de: 'Beobachtung „{name}“ hinzugefügt',
  },
  'activity.observationChanged': {
    en: 'Changed the observation “{name}”',
    nl: 'Observatie “{name}” gewijzigd',
    de: 'Beobachtung „{name}“ geändert',
  },
  'activity.observationRemoved': {
    en: 'Removed the observation “{name}”',
    nl: 'Observatie “{name}” verwijderd',
    de: 'Beobachtung „{name}“ entfernt',
  },
  'activity.operatingRuleChanged': {
    en: 'Changed who owns what',
    nl: 'Gewijzigd wie wat bezit',
    de: 'Geändert, wem was gehört',
  },
  'activity.planAdded': {
    en: 'Added the plan “{name}”',
    nl: 'Plan “{name}” toegevoegd',
    de: 'Plan „{name}“ hinzugefügt',
  },
  'activity.planChanged': {
    en: 'Changed the plan “{name}”',
    nl: 'Plan “{name}” gewijzigd',
    de: 'Plan „{name}“ geändert',
  },
  'activity.planRemoved': {
    en: 'Removed the plan “{name}”',
    nl: 'Plan “{name}” verwijderd',
    de: 'Plan „{name}“ entfernt',
  },
  'activity.principleAdded': {
    en: 'Added the principle “{name}”',
    nl: 'Principe “{name}” toegevoegd',
    de: 'Prinzip „{name}“ hinzugefügt',
  },
  'activity.principleChanged': {
    en: 'Changed the principle “{name}”',
    nl: 'Principe “{name}” gewijzigd',
    de: 'Prinzip „{name}“ geändert',
  },
  'activity.principleGroupsChanged': {
    en: 'Changed the groups of principles',
    nl: 'Groepen van principes gewijzigd',
    de: 'Gruppen der Prinzipien geändert',
  },
  'activity.principleRemoved': {
    en: 'Removed the principle “{name}”',
    nl: 'Principe “{name}” verwijderd',
    de: 'Prinzip „{name}“ entfernt',
  },
  'activity.projectSettings': {
    en: 'Changed the settings of the scope',
    nl: 'Instellingen van de scope gewijzigd',
    de: 'Einstellungen des Bereichs geändert',
  },
  'activity.raciSet': {
    en: 'Changed {count} parts in responsibilities',
    nl: '{count} rollen in verantwoordelijkheden gewijzigd',
    de: '{count} Anteile an Verantwortungen geändert',
  },
  'activity.relationAdded': {
    en: 'Added an interface',
    nl: 'Koppeling toegevoegd',
    de: 'Schnittstelle hinzugefügt',
  },
  'activity.relationChanged': {
    en: 'Changed an interface',
    nl: 'Koppeling gewijzigd',
    de: 'Schnittstelle geändert',
  },
  'activity.relationDeleted': {
    en: 'Deleted an interface',
    nl: 'Koppeling verwijderd',
    de: 'Schnittstelle gelöscht',
  },
  'activity.removedMany': {
    en: 'Took {count} elements off the view',
    nl: '{count} elementen van de weergave gehaald',
    de: '{count} Elemente aus der Ansicht genommen',
  },
  'activity.removedOne': {
    en: 'Took an element off the view',
    nl: 'Element van de weergave gehaald',
    de: 'Element aus der Ansicht genommen',
  },
  'activity.responsibilityAdded': {
    en: 'Added the responsibility “{name}”',
    nl: 'Verantwoordelijkheid “{name}” toegevoegd',
    de: 'Verantwortung „{name}“ hinzugefügt',
  },
  'activity.responsibilityChanged': {
    en: 'Changed the responsibility “{name}”',
    nl: 'Verantwoordelijkheid “{name}” gewijzigd',
    de: 'Verantwortung „{name}“ geändert',
  },
  'activity.responsibilityRemoved': {
    en: 'Removed the responsibility “{name}”',
    nl: 'Verantwoordelijkheid “{name}” verwijderd',
    de: 'Verantwortung „{name}“ entfernt',
  },
  'activity.roleAdded': {
    en: 'Added the role “{name}”',
    nl: 'Rol “{name}” toegevoegd',
    de: 'Rolle „{name}“ hinzugefügt',
  },
  'activity.roleChanged': {
    en: 'Changed the role “{name}”',
    nl: 'Rol “{name}” gewijzigd',
    de: 'Rolle „{name}“ geändert',
  },
  'activity.roleRemoved': {
    en: 'Removed the role “{name}”',
    nl: 'Rol “{name}” verwijderd',
    de: 'Rolle „{name}“ entfernt',
  },
  'activity.routeChanged': {
    en: 'Changed how lines run',
    nl: 'Verloop van lijnen gewijzigd',
    de: 'Linienverlauf geändert',
  },
  'activity.rowAdded': { en: 'Added: {type}', nl: 'Toegevoegd: {type}', de: 'Hinzugefügt: {type}' },
  'activity.rowChanged': { en: 'Changed: {type}', nl: 'Gewijzigd: {type}', de: 'Geändert: {type}' },
  'activity.rowDeleted': { en: 'Deleted: {type}', nl: 'Verwijderd: {type}', de: 'Gelöscht: {type}' },
  'activity.scopeMoved': {
    en: 'Moved the scope from {from} to {to}',
    nl: 'Scope verplaatst van {from} naar {to}',
    de: 'Bereich von {from} nach {to} verschoben',
  },
  'activity.scopeRenamed': {
    en: 'Renamed the scope to “{to}”',
    nl: 'Scope hernoemd naar “{to}”',
    de: 'Bereich in „{to}“ umbenannt',
  },
  'activity.scopeRestored': {
    en: 'Put back the scope as of {asOf}',
    nl: 'Scope teruggezet naar {asOf}',
    de: 'Bereich auf den Stand vom {asOf} gebracht',
  },
  'activity.solutionAdded': {
    en: 'Added the solution “{name}”',
    nl: 'Oplossing “{name}” toegevoegd',
    de: 'Lösung „{name}“ hinzugefügt',
  },
  'activity.solutionChanged': {
    en: 'Changed the solution “{name}”',
    nl: 'Oplossing “{name}” gewijzigd',
    de: 'Lösung „{name}“ geändert',
  },
  'activity.solutionRemoved': {
    en: 'Removed the solution “{name}”',
    nl: 'Oplossing “{name}” verwijderd',
    de: 'Lösung „{name}“ entfernt',
  },
  'activity.standInsRefreshed': {
    en: 'Followed {count} names changed elsewhere',
    nl: '{count} elders gewijzigde namen overgenomen',
    de: '{count} anderswo geänderte Namen übernommen',
  },
  'activity.supportsAdded': {
    en: 'Added support for “{name}”',
    nl: 'Ondersteuning voor “{name}” toegevoegd',
    de: 'Unterstützung für „{name}“ hinzugefügt',
  },
  'activity.unitTypeAdded': {
    en: 'Added the unit type “{name}”',
    nl: 'Type eenheid “{name}” toegevoegd',
    de: 'Einheitentyp „{name}“ hinzugefügt',
  },
  'activity.unitTypeChanged': {
    en: 'Changed the unit type “{name}”',
    nl: 'Type eenheid “{name}” gewijzigd',
    de: 'Einheitentyp „{name}“ geändert',
  },
  'activity.unitTypeRemoved': {
    en: 'Removed the unit type “{name}”',
    nl: 'Type eenheid “{name}” verwijderd',
    de: 'Einheitentyp „{name}“ entfernt',
  },
  'activity.usesSet': {
    en: 'Changed {count} uses of “{name}”',
    nl: '{count} keer gewijzigd wat “{name}” gebruikt',
    de: '{count}-mal geändert, was „{name}“ nutzt',
  },
  'activity.usesSetOne': {
    en: 'Changed what “{name}” uses',
    nl: 'Gewijzigd wat “{name}” gebruikt',
    de: 'Geändert, was „{name}“ nutzt',
  },
  'changes.addedBy': {
    en: 'Added by {name} on {when}',
    nl: 'Toegevoegd door {name} op {when}',
    de: 'Hinzugefügt von {name} am {when}',
  },
  'changes.began': { en: 'Created', nl: 'Aangemaakt', de: 'Angelegt' },
  'changes.countMore': { en: '{count}+ changes', nl: '{count}+ wijzigingen', de: '{count}+ Änderungen' },
  'changes.countOne': { en: '1 change', nl: '1 wijziging', de: '1 Änderung' },
  'changes.countOther': { en: '{count} changes', nl: '{count} wijzigingen', de: '{count} Änderungen' },
  'changes.heading': { en: 'Changes', nl: 'Wijzigingen', de: 'Änderungen' },
  'changes.hide': { en: 'Hide changes', nl: 'Wijzigingen verbergen', de: 'Änderungen ausblenden' },
  'changes.lastChangedBy': {
    en: 'last changed by {name} on {when}',
    nl: 'laatst gewijzigd door {name} op {when}',
    de: 'zuletzt geändert von {name} am {when}',
  },
  'changes.proposedBy': {
    en: 'Proposed by {name} on {when}',
    nl: 'Voorgesteld door {name} op {when}',
    de: 'Vorgeschlagen von {name} am {when}',
  },
  'changes.recordedBy': {
    en: 'Recorded by {name} on {when}',
    nl: 'Vastgelegd door {name} op {when}',
    de: 'Festgehalten von {name} am {when}',
  },
  'changes.show': { en: 'Changes', nl: 'Wijzigingen', de: 'Änderungen' },
  'folder.body': {
    en: 'Your work is kept in a folder you choose, as plain files with their history.',
    nl: 'Je werk staat in een map die je kiest, als gewone bestanden met hun geschiedenis.',
    de: 'Ihre Arbeit liegt in einem Ordner Ihrer Wahl, in einfachen Dateien mit ihrem Verlauf.',
  },
  'folder.choose': { en: 'Choose a folder', nl: 'Map kiezen', de: 'Ordner wählen' },
  'folder.historyNote': {
    en: 'The history is kept in the folder, by git.',
    nl: 'De geschiedenis staat in de map, bijgehouden door git.',
    de: 'Der Verlauf liegt im Ordner und wird von git geführt.',
  },
  'folder.historyNoteBrowser': {
    en: 'The history of this folder is kept in this browser.',
    nl: 'De geschiedenis van deze map staat in deze browser.',
    de: 'Der Verlauf dieses Ordners liegt in diesem Browser.',
  },
  'folder.keepFailed': {
    en: 'The folder did not take the change, so it is not saved.',
    nl: 'De map heeft de wijziging niet aangenomen, dus ze is niet opgeslagen.',
    de: 'Der Ordner hat die Änderung nicht angenommen, sie ist also nicht gespeichert.',
  },
  'folder.refusedWord': {
    en: 'Not saved — the folder refused',
    nl: 'Niet opgeslagen — de map weigerde',
    de: 'Nicht gespeichert — der Ordner hat abgelehnt',
  },
  'folder.risk': {
    en: 'Whoever deletes this folder deletes this work too. Keep a copy elsewhere, or sync it.',
    nl: 'Wie deze map verwijdert, verwijdert ook dit werk. Bewaar elders een kopie, of synchroniseer de map.',
    de: 'Wer diesen Ordner löscht, löscht auch diese Arbeit. Bewahren Sie anderswo eine Kopie auf, oder gleichen Sie ihn ab.',
  },
  'folder.unreadableScope': {
    en: 'Some files of this scope cannot be read, so it cannot be changed here: {files}. Mend them in the folder, or put the scope back from its history.',
    nl: 'Sommige bestanden van deze scope zijn niet te lezen, dus je kunt hem hier niet wijzigen: {files}. Herstel ze in de map, of zet de scope terug vanuit de geschiedenis.',
    de: 'Einige Dateien dieses Bereichs sind nicht lesbar, deshalb lässt er sich hier nicht ändern: {files}. Reparieren Sie sie im Ordner, oder setzen Sie den Bereich aus seinem Verlauf zurück.',
  },
  'folder.where': {
    en: 'In a folder on this machine',
    nl: 'In een map op deze machine',
    de: 'In einem Ordner auf diesem Gerät',
  },
  'history.beforeReplace': {
    en: 'Before a file replaced it',
    nl: 'Voordat een bestand dit verving',
    de: 'Bevor eine Datei dies ersetzte',
  },
  'history.beforeSync': { en: 'Before syncing', nl: 'Voor het synchroniseren', de: 'Vor dem Abgleich' },
  'history.beforeUpgrade': {
    en: 'Before bringing the files up to date',
    nl: 'Voor het bijwerken van de bestanden',
    de: 'Vor dem Aktualisieren der Dateien',
  },
  'history.keptBeside': {
    en: 'What could not be read was kept beside it: {files}.',
    nl: 'Wat niet te lezen was, is ernaast bewaard: {files}.',
    de: 'Was sich nicht lesen ließ, wurde daneben aufbewahrt: {files}.',
  },
  'history.message': { en: 'What changed', nl: 'Wat er is veranderd', de: 'Was sich geändert hat' },
  'history.messageHint': {
    en: 'Suggested from your changes.',
    nl: 'Voorgesteld op basis van je wijzigingen.',
    de: 'Aus Ihren Änderungen vorgeschlagen.',
  },
  'history.snapshot': { en: 'Record a snapshot', nl: 'Momentopname maken', de: 'Momentaufnahme festhalten' },
  'history.snapshotOf': {
    en: 'Record a snapshot of {name}',
    nl: 'Momentopname van {name} maken',
    de: 'Momentaufnahme von {name} festhalten',
  },
  'history.snapshotWhy': {
    en: 'A snapshot is a named point in this history, to look back at or to go back to.',
    nl: 'Een momentopname is een punt met een naam in deze geschiedenis, om op terug te kijken of naar terug te gaan.',
    de: 'Eine Momentaufnahme ist ein benannter Punkt in diesem Verlauf, auf den Sie zurückblicken oder zu dem Sie zurückkehren können.',
  },
  'history.start': { en: 'Start the history', nl: 'Geschiedenis beginnen', de: 'Verlauf beginnen' },
  'history.startBody': {
    en: 'With this snapshot the history begins. From then on you can look back at what changed, and go back to it.',
    nl: 'Met deze momentopname begint de geschiedenis. Vanaf dan kun je terugkijken wat er is veranderd, en ernaar teruggaan.',
    de: 'Mit dieser Momentaufnahme beginnt der Verlauf. Ab dann können Sie sehen, was sich geändert hat, und dorthin zurückkehren.',
  },
  'history.take': { en: 'Record snapshot', nl: 'Vastleggen', de: 'Festhalten' },
  'history.title': { en: 'History', nl: 'Geschiedenis', de: 'Verlauf' },
  'restore.absentNow': {
    en: 'This no longer exists, so its text cannot come back by itself.',
    nl: 'Dit bestaat niet meer, dus de tekst kan niet los terugkomen.',
    de: 'Das gibt es nicht mehr, deshalb kann sein Text nicht allein zurückkommen.',
  },
  'restore.absentThen': {
    en: 'This did not exist at that moment.',
    nl: 'Dit bestond op dat moment nog niet.',
    de: 'Das gab es zu diesem Zeitpunkt noch nicht.',
  },
  'restore.locked': {
    en: 'This decision is closed, so it stays as it is.',
    nl: 'Dit besluit is afgesloten en blijft dus zoals het is.',
    de: 'Diese Entscheidung ist abgeschlossen und bleibt deshalb, wie sie ist.',
  },
}
