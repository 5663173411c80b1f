import type { WordRows } from './wordRows.ts'

/** What the desktop host says by itself: keys of menubar and window. */
export const hostWords: WordRows = {
  'menubar.about': { en: 'About {app}', nl: 'Over {app}', de: 'Über {app}' },
  'menubar.bar': { en: 'Menu bar', nl: 'Menubalk', de: 'Menüleiste' },
  'menubar.closeWindow': { en: 'Close Window', nl: 'Venster sluiten', de: 'Fenster schließen' },
  'menubar.copy': { en: 'Copy', nl: 'Kopiëren', de: 'Kopieren' },
  'menubar.cut': { en: 'Cut', nl: 'Knippen', de: 'Ausschneiden' },
  'menubar.developerTools': {
    en: 'Developer Tools',
    nl: 'Ontwikkelaarshulpmiddelen',
    de: 'Entwicklerwerkzeuge',
  },
  'menubar.fullScreen': { en: 'Full Screen', nl: 'Volledig scherm', de: 'Vollbild' },
  'menubar.minimize': { en: 'Minimize', nl: 'Minimaliseren', de: 'Minimieren' },
  'menubar.paste': { en: 'Paste', nl: 'Plakken', de: 'Einfügen' },
  'menubar.pasteAndMatchStyle': {
    en: 'Paste and Match Style',
    nl: 'Plakken met dezelfde stijl',
    de: 'Einfügen und Stil anpassen',
  },
  'menubar.quit': { en: 'Quit {app}', nl: 'Stop {app}', de: '{app} beenden' },
  'menubar.reload': { en: 'Reload', nl: 'Opnieuw laden', de: 'Neu laden' },
  'menubar.window': { en: 'Window', nl: 'Venster', de: 'Fenster' },
  'window.alreadyThere': {
    en: '“{name}” is there already. Replace it?',
    nl: '“{name}” bestaat al. Vervangen?',
    de: '„{name}“ gibt es schon. Ersetzen?',
  },
  'window.cannotCreate': {
    en: '“{name}” could not be created.',
    nl: '“{name}” kon niet worden aangemaakt.',
    de: '„{name}“ konnte nicht angelegt werden.',
  },
  'window.cannotOpen': {
    en: '“{name}” could not be opened.',
    nl: '“{name}” kon niet worden geopend.',
    de: '„{name}“ konnte nicht geöffnet werden.',
  },
  'window.choose': { en: 'Choose', nl: 'Kiezen', de: 'Auswählen' },
  'window.closeAnyway': { en: 'Close anyway', nl: 'Toch sluiten', de: 'Trotzdem schließen' },
  'window.create': { en: 'Create', nl: 'Aanmaken', de: 'Anlegen' },
  'window.fileName': { en: 'File name', nl: 'Bestandsnaam', de: 'Dateiname' },
  'window.folder': { en: 'Folder', nl: 'Map', de: 'Ordner' },
  'window.folderAbove': { en: 'Folder above', nl: 'Bovenliggende map', de: 'Übergeordneter Ordner' },
  'window.folderName': {
    en: 'Name of the new folder',
    nl: 'Naam van de nieuwe map',
    de: 'Name des neuen Ordners',
  },
  'window.hangsDetail': {
    en: 'It closes only if you say so. Closing now loses the changes that are not saved.',
    nl: 'Het sluit alleen als jij dat zegt. Als je nu sluit, gaan de wijzigingen verloren die niet zijn opgeslagen.',
    de: 'Es schließt nur, wenn Sie es sagen. Wenn Sie jetzt schließen, gehen die nicht gespeicherten Änderungen verloren.',
  },
  'window.hangsMessage': {
    en: 'The window does not respond, and holds changes that are not saved yet.',
    nl: 'Het venster reageert niet en bevat wijzigingen die nog niet zijn opgeslagen.',
    de: 'Das Fenster reagiert nicht und enthält Änderungen, die noch nicht gespeichert sind.',
  },
  'window.keepOpen': { en: 'Keep open', nl: 'Open houden', de: 'Offen lassen' },
  'window.newFolder': { en: 'New folder', nl: 'Nieuwe map', de: 'Neuer Ordner' },
  'window.noFolders': {
    en: 'No folders in here',
    nl: 'Hier staan geen mappen',
    de: 'Hier gibt es keine Ordner',
  },
  'window.replace': { en: 'Replace', nl: 'Vervangen', de: 'Ersetzen' },
  'window.unsavedDetail': {
    en: 'Closing now loses the changes that are not saved.',
    nl: 'Als je nu sluit, gaan de wijzigingen verloren die niet zijn opgeslagen.',
    de: 'Wenn Sie jetzt schließen, gehen die nicht gespeicherten Änderungen verloren.',
  },
  'window.unsavedMessage': {
    en: 'Some changes could not be saved yet.',
    nl: 'Sommige wijzigingen konden nog niet worden opgeslagen.',
    de: 'Einige Änderungen konnten noch nicht gespeichert werden.',
  },
  'window.unsavedTitle': {
    en: 'Unsaved changes',
    nl: 'Niet-opgeslagen wijzigingen',
    de: 'Nicht gespeicherte Änderungen',
  },
  'window.wait': { en: 'Wait', nl: 'Wachten', de: 'Warten' },
}
