import type { WordRows } from '#shared/words/wordRows.ts'

export const standingWords: WordRows = {
  'hosted.hold.reading': {
    en: 'Opening the organisation',
    nl: 'De organisatie wordt geopend',
    de: 'Die Organisation wird geöffnet',
  },
  'hosted.hold.safe': {
    en: 'All that you made here is on the server.',
    nl: 'Alles wat je hier hebt gemaakt, staat op de server.',
    de: 'Alles, was Sie hier gemacht haben, liegt auf dem Server.',
  },
  'hosted.hold.safeToSettle': {
    en: 'Changes of yours that the server did not take are kept on this computer. Sign in to choose what becomes of them.',
    nl: 'Wijzigingen van jou die de server niet heeft aangenomen, staan nog op deze computer. Meld je aan om te kiezen wat ermee gebeurt.',
    de: 'Änderungen von Ihnen, die der Server nicht angenommen hat, liegen noch auf diesem Computer. Melden Sie sich an, um zu wählen, was damit geschieht.',
  },
  'hosted.hold.safeWaiting': {
    en: 'Changes of yours wait on this computer, and go out once you are signed in.',
    nl: 'Er wachten wijzigingen van jou op deze computer. Ze worden verzonden zodra je bent aangemeld.',
    de: 'Änderungen von Ihnen warten auf diesem Computer. Sie werden gesendet, sobald Sie angemeldet sind.',
  },
  'hosted.hold.signedOut': {
    en: 'Sign in to see this organisation',
    nl: 'Meld je aan om deze organisatie te zien',
    de: 'Melden Sie sich an, um diese Organisation zu sehen',
  },
  'hosted.says.conflict.one': {
    en: 'The server did not take one of your changes. Choose what becomes of it.',
    nl: 'De server heeft een van je wijzigingen niet aangenomen. Kies wat ermee gebeurt.',
    de: 'Der Server hat eine Ihrer Änderungen nicht angenommen. Wählen Sie, was damit geschieht.',
  },
  'hosted.says.conflict.other': {
    en: 'The server did not take {count} of your changes. Choose what becomes of them.',
    nl: 'De server heeft {count} van je wijzigingen niet aangenomen. Kies wat ermee gebeurt.',
    de: 'Der Server hat {count} Ihrer Änderungen nicht angenommen. Wählen Sie, was damit geschieht.',
  },
  'hosted.says.connecting': {
    en: 'Connecting to {host}.',
    nl: 'Verbinding maken met {host}.',
    de: 'Verbindung mit {host} wird aufgebaut.',
  },
  'hosted.says.held.one': {
    en: '1 change waits for somebody else’s to arrive first, and then goes out by itself.',
    nl: '1 wijziging wacht tot die van iemand anders er is, en wordt dan vanzelf verzonden.',
    de: '1 Änderung wartet, bis die einer anderen Person da ist, und wird dann von selbst gesendet.',
  },
  'hosted.says.held.other': {
    en: '{count} changes wait for somebody else’s to arrive first, and then go out by themselves.',
    nl: '{count} wijzigingen wachten tot die van iemand anders er is, en worden dan vanzelf verzonden.',
    de: '{count} Änderungen warten, bis die einer anderen Person da ist, und werden dann von selbst gesendet.',
  },
  'hosted.says.notKept.one': {
    en: '1 change is on its way, but this computer could not keep a copy. Do not close this window until it has arrived.',
    nl: '1 wijziging is onderweg, maar deze computer kon geen kopie bewaren. Sluit dit venster pas als ze is aangekomen.',
    de: '1 Änderung ist unterwegs, aber dieser Computer konnte keine Kopie speichern. Schließen Sie dieses Fenster erst, wenn sie angekommen ist.',
  },
  'hosted.says.notKept.other': {
    en: '{count} changes are on their way, but this computer could not keep a copy. Do not close this window until they have arrived.',
    nl: '{count} wijzigingen zijn onderweg, maar deze computer kon geen kopie bewaren. Sluit dit venster pas als ze zijn aangekomen.',
    de: '{count} Änderungen sind unterwegs, aber dieser Computer konnte keine Kopie speichern. Schließen Sie dieses Fenster erst, wenn sie angekommen sind.',
  },
  'hosted.says.offline.none': {
    en: '{host} cannot be reached. Everything you made is saved.',
    nl: '{host} is niet bereikbaar. Alles wat je hebt gemaakt, is opgeslagen.',
    de: '{host} ist nicht erreichbar. Alles, was Sie gemacht haben, ist gespeichert.',
  },
  'hosted.says.offline.one': {
    en: '{host} cannot be reached. 1 change is kept on this computer.',
    nl: '{host} is niet bereikbaar. 1 wijziging blijft op deze computer bewaard.',
    de: '{host} ist nicht erreichbar. 1 Änderung bleibt auf diesem Computer erhalten.',
  },
  'hosted.says.offline.other': {
    en: '{host} cannot be reached. {count} changes are kept on this computer.',
    nl: '{host} is niet bereikbaar. {count} wijzigingen blijven op deze computer bewaard.',
    de: '{host} ist nicht erreichbar. {count} Änderungen bleiben auf diesem Computer erhalten.',
  },
  'hosted.readOnlyNow': {
    en: 'Your rights have changed. You may still read this, but no longer change it.',
    nl: 'Je rechten zijn gewijzigd. Je mag dit nog lezen, maar niet meer wijzigen.',
    de: 'Ihre Rechte haben sich geändert. Sie dürfen dies noch lesen, aber nicht mehr ändern.',
  },
  'hosted.says.readOnly': {
    en: 'You may read this, not change it.',
    nl: 'Je mag dit lezen, niet wijzigen.',
    de: 'Sie dürfen dies lesen, aber nicht ändern.',
  },
  'hosted.says.refused.none': {
    en: 'The server takes nothing from here at the moment.',
    nl: 'De server neemt hiervandaan op dit moment niets aan.',
    de: 'Der Server nimmt von hier zurzeit nichts an.',
  },
  'hosted.says.refused.one': {
    en: 'The server would not take 1 change. It is kept on this computer.',
    nl: 'De server wilde 1 wijziging niet aannemen. Ze blijft op deze computer bewaard.',
    de: 'Der Server hat 1 Änderung abgelehnt. Sie bleibt auf diesem Computer erhalten.',
  },
  'hosted.says.refused.other': {
    en: 'The server would not take {count} changes. They are kept on this computer.',
    nl: 'De server wilde {count} wijzigingen niet aannemen. Ze blijven op deze computer bewaard.',
    de: 'Der Server hat {count} Änderungen abgelehnt. Sie bleiben auf diesem Computer erhalten.',
  },
  'hosted.says.saved': {
    en: 'Everything you made is on {host}.',
    nl: 'Alles wat je hebt gemaakt, staat op {host}.',
    de: 'Alles, was Sie gemacht haben, liegt auf {host}.',
  },
  'hosted.says.savedAt': {
    en: 'Everything you made is on {host}, as of {time}.',
    nl: 'Alles wat je hebt gemaakt, staat op {host}, stand van {time}.',
    de: 'Alles, was Sie gemacht haben, liegt auf {host}, Stand {time}.',
  },
  'hosted.says.saving.one': {
    en: '1 change is on its way to {host}.',
    nl: '1 wijziging is onderweg naar {host}.',
    de: '1 Änderung ist unterwegs zu {host}.',
  },
  'hosted.says.saving.other': {
    en: '{count} changes are on their way to {host}.',
    nl: '{count} wijzigingen zijn onderweg naar {host}.',
    de: '{count} Änderungen sind unterwegs zu {host}.',
  },
  'hosted.says.signedOut.none': {
    en: 'You are signed out of this server. Sign in to continue.',
    nl: 'Je bent afgemeld bij deze server. Meld je aan om verder te gaan.',
    de: 'Sie sind bei diesem Server abgemeldet. Melden Sie sich an, um fortzufahren.',
  },
  'hosted.says.signedOut.one': {
    en: 'You are signed out of this server. 1 change waits on this computer until you sign in.',
    nl: 'Je bent afgemeld bij deze server. 1 wijziging wacht op deze computer tot je je aanmeldt.',
    de: 'Sie sind bei diesem Server abgemeldet. 1 Änderung wartet auf diesem Computer, bis Sie sich anmelden.',
  },
  'hosted.says.signedOut.other': {
    en: 'You are signed out of this server. {count} changes wait on this computer until you sign in.',
    nl: 'Je bent afgemeld bij deze server. {count} wijzigingen wachten op deze computer tot je je aanmeldt.',
    de: 'Sie sind bei diesem Server abgemeldet. {count} Änderungen warten auf diesem Computer, bis Sie sich anmelden.',
  },
  'hosted.says.stillSaving': {
    en: '{host} has not answered for {seconds} seconds. Your changes are kept on this computer.',
    nl: '{host} heeft {seconds} seconden niet geantwoord. Je wijzigingen blijven op deze computer bewaard.',
    de: '{host} hat seit {seconds} Sekunden nicht geantwortet. Ihre Änderungen bleiben auf diesem Computer erhalten.',
  },
  'hosted.says.stuck.one': {
    en: '1 change could not be put back. Drop it to leave the other version standing.',
    nl: '1 wijziging kon niet worden teruggezet. Gooi die weg om de andere versie te laten staan.',
    de: '1 Änderung ließ sich nicht zurücksetzen. Verwerfen Sie sie, damit die andere Version stehen bleibt.',
  },
  'hosted.says.stuck.other': {
    en: '{count} changes could not be put back. Drop them to leave the other versions standing.',
    nl: '{count} wijzigingen konden niet worden teruggezet. Gooi ze weg om de andere versies te laten staan.',
    de: '{count} Änderungen ließen sich nicht zurücksetzen. Verwerfen Sie sie, damit die anderen Versionen stehen bleiben.',
  },
  'hosted.word.connecting': {
    en: 'Connecting…',
    nl: 'Verbinden…',
    de: 'Verbindung wird aufgebaut…',
  },
  'hosted.word.held': {
    en: '{count} waiting for a colleague’s change',
    nl: 'Wacht op een wijziging van een collega: {count}',
    de: 'Wartet auf die Änderung anderer: {count}',
  },
  'hosted.word.notKept': {
    en: '{count} only in this window',
    nl: '{count} alleen in dit venster',
    de: '{count} nur in diesem Fenster',
  },
  'hosted.word.notTaken': {
    en: '{count} not saved',
    nl: '{count} niet opgeslagen',
    de: '{count} nicht gespeichert',
  },
  'hosted.word.offline': {
    en: 'Offline',
    nl: 'Offline',
    de: 'Offline',
  },
  'hosted.word.offlineWaiting': {
    en: 'Offline · {count} waiting',
    nl: 'Offline · {count} in de wacht',
    de: 'Offline · {count} wartend',
  },
  'hosted.word.readOnly': {
    en: 'Read only',
    nl: 'Alleen lezen',
    de: 'Nur lesen',
  },
  'hosted.word.refused': {
    en: 'Not taken by the server',
    nl: 'Niet aangenomen door de server',
    de: 'Vom Server abgelehnt',
  },
  'hosted.word.saved': {
    en: 'Saved',
    nl: 'Opgeslagen',
    de: 'Gespeichert',
  },
  'hosted.word.saving': {
    en: 'Saving…',
    nl: 'Opslaan…',
    de: 'Wird gespeichert…',
  },
  'hosted.word.signedOut': {
    en: 'Signed out',
    nl: 'Afgemeld',
    de: 'Abgemeldet',
  },
  'hosted.word.signedOutWaiting': {
    en: 'Signed out · {count} waiting',
    nl: 'Afgemeld · {count} in de wacht',
    de: 'Abgemeldet · {count} wartend',
  },
  'hosted.word.stillSaving': {
    en: 'Still saving…',
    nl: 'Nog aan het opslaan…',
    de: 'Wird noch gespeichert…',
  },
  'hosted.word.toSettle': {
    en: '{count} to settle',
    nl: '{count} af te handelen',
    de: '{count} zu klären',
  },
}
