import type { WordRows } from '#shared/words/wordRows.ts'

export const attachmentsWords: WordRows = {
  'hosted.attachment.badName': {
    en: '{file} has a name that cannot be kept. Rename it and try again.',
    nl: '{file} heeft een naam die niet kan worden bewaard. Geef het bestand een andere naam en probeer het opnieuw.',
    de: '{file} hat einen Namen, unter dem sich die Datei nicht speichern lässt. Benennen Sie sie um und versuchen Sie es noch einmal.',
  },
  'hosted.attachment.empty': {
    en: '{file} is empty, so there is nothing to keep.',
    nl: '{file} is leeg, dus er is niets te bewaren.',
    de: '{file} ist leer, es gibt also nichts zu speichern.',
  },
  'hosted.attachment.executable': {
    en: '{file} is a kind of file that runs when opened, and those are not kept here. Put it in a zip if it belongs with the document.',
    nl: '{file} is een soort bestand dat bij het openen wordt uitgevoerd, en die worden hier niet bewaard. Zet het in een zip als het bij het document hoort.',
    de: '{file} ist eine Art Datei, die beim Öffnen ausgeführt wird, und solche werden hier nicht gespeichert. Packen Sie sie in eine Zip-Datei, wenn sie zum Dokument gehört.',
  },
  'hosted.attachment.full': {
    en: 'The storage for attached files in this environment is full, so {file} was not kept. An administrator can make room or raise the limit.',
    nl: 'De opslag voor bijlagen in deze omgeving is vol, dus {file} is niet bewaard. Een beheerder kan ruimte maken of de grens verhogen.',
    de: 'Der Speicher für angehängte Dateien in dieser Umgebung ist voll, deshalb wurde {file} nicht gespeichert. Ein Administrator kann Platz schaffen oder die Grenze anheben.',
  },
  'hosted.attachment.noStore': {
    en: 'This environment has no place to keep files yet. An administrator can set one up.',
    nl: 'Deze omgeving heeft nog geen plek om bestanden te bewaren. Een beheerder kan er een inrichten.',
    de: 'Diese Umgebung hat noch keinen Ort, um Dateien zu speichern. Ein Administrator kann einen einrichten.',
  },
  'hosted.attachment.readOnly': {
    en: 'You may read this scope but not add to it, so {file} was not kept.',
    nl: 'Je mag deze scope lezen maar er niets aan toevoegen, dus {file} is niet bewaard.',
    de: 'Sie dürfen diesen Bereich lesen, aber nichts hinzufügen, deshalb wurde {file} nicht gespeichert.',
  },
  'hosted.attachment.scopeGone': {
    en: 'This scope is no longer here, so {file} was not kept.',
    nl: 'Deze scope is er niet meer, dus {file} is niet bewaard.',
    de: 'Diesen Bereich gibt es nicht mehr, deshalb wurde {file} nicht gespeichert.',
  },
  'hosted.attachment.tooLarge': {
    en: '{file} is larger than the 10 MB a file may be.',
    nl: '{file} is groter dan de 10 MB die een bestand mag zijn.',
    de: '{file} ist größer als die 10 MB, die für eine Datei erlaubt sind.',
  },
}
