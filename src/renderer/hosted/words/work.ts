import type { WordRows } from '#shared/words/wordRows.ts'

export const workWords: WordRows = {
  'hosted.describe': {
    en: 'Your work is kept on this server. Changes travel as they are made, and anything that has not arrived yet is held on this machine.',
    nl: 'Je werk staat op deze server. Wijzigingen gaan er meteen heen, en wat nog niet is aangekomen, blijft op deze computer bewaard.',
    de: 'Ihre Arbeit liegt auf diesem Server. Änderungen gehen sofort dorthin, und was noch nicht angekommen ist, bleibt auf diesem Computer erhalten.',
  },
  'hosted.elsewhere': {
    en: 'elsewhere',
    nl: 'elders',
    de: 'anderswo',
  },
  'hosted.keepFailed': {
    en: 'The server did not take the change, so it is not saved.',
    nl: 'De server heeft de wijziging niet aangenomen, dus ze is niet opgeslagen.',
    de: 'Der Server hat die Änderung nicht angenommen, sie ist also nicht gespeichert.',
  },
  'hosted.practice.name': {
    en: 'Practice · only you',
    nl: 'Oefenen · alleen jij',
    de: 'Üben · nur Sie',
  },
  'hosted.practice.onlyYou': {
    en: 'only you',
    nl: 'alleen jij',
    de: 'nur Sie',
  },
  'hosted.refusedWord': {
    en: 'Not saved — the server refused',
    nl: 'Niet opgeslagen – de server weigerde',
    de: 'Nicht gespeichert – der Server hat abgelehnt',
  },
  'hosted.work.cannotOpen': {
    en: 'Dropping a change leaves the other version standing.',
    nl: 'Als je een wijziging weggooit, blijft de andere versie staan.',
    de: 'Wenn Sie eine Änderung verwerfen, bleibt die andere Version stehen.',
  },
  'hosted.work.copied': {
    en: 'Copied',
    nl: 'Gekopieerd',
    de: 'Kopiert',
  },
  'hosted.work.copy': {
    en: 'Copy',
    nl: 'Kopiëren',
    de: 'Kopieren',
  },
  'hosted.work.details': {
    en: 'What just happened?',
    nl: 'Wat is er net gebeurd?',
    de: 'Was ist gerade passiert?',
  },
  'hosted.work.dropAll': {
    en: 'Drop all {count}',
    nl: 'Alle {count} weggooien',
    de: 'Alle {count} verwerfen',
  },
  'hosted.work.dropBody': {
    en: 'What others made stands. Yours is gone, and cannot be brought back.',
    nl: 'Wat anderen maakten, blijft staan. Die van jou is weg en niet terug te halen.',
    de: 'Was andere gemacht haben, bleibt stehen. Ihre ist weg und lässt sich nicht zurückholen.',
  },
  'hosted.work.dropOne': {
    en: 'Drop',
    nl: 'Weggooien',
    de: 'Verwerfen',
  },
  'hosted.work.dropTitle.one': {
    en: 'Drop your change?',
    nl: 'Je wijziging weggooien?',
    de: 'Ihre Änderung verwerfen?',
  },
  'hosted.work.dropTitle.other': {
    en: 'Drop {count} of your changes?',
    nl: '{count} van je wijzigingen weggooien?',
    de: '{count} Ihrer Änderungen verwerfen?',
  },
  'hosted.work.dropYes.one': {
    en: 'Drop it',
    nl: 'Weggooien',
    de: 'Verwerfen',
  },
  'hosted.work.dropYes.other': {
    en: 'Drop {count}',
    nl: '{count} weggooien',
    de: '{count} verwerfen',
  },
  'hosted.work.droppedLine.one': {
    en: '1 change was dropped in this window.',
    nl: 'In dit venster is 1 wijziging weggegooid.',
    de: 'In diesem Fenster wurde 1 Änderung verworfen.',
  },
  'hosted.work.droppedLine.other': {
    en: '{count} changes were dropped in this window.',
    nl: 'In dit venster zijn {count} wijzigingen weggegooid.',
    de: 'In diesem Fenster wurden {count} Änderungen verworfen.',
  },
  'hosted.work.goesOutInOrder': {
    en: 'They go out in the order in which you made them.',
    nl: 'Ze worden verzonden in de volgorde waarin je ze maakte.',
    de: 'Sie werden in der Reihenfolge gesendet, in der Sie sie gemacht haben.',
  },
  'hosted.work.held.one': {
    en: 'The server has not taken 1 change: it was made against a version somebody else has moved on from, and it lands as soon as their change arrives.',
    nl: 'De server heeft 1 wijziging nog niet aangenomen: ze is gemaakt op een versie waar iemand anders al verder mee is. Ze komt erop zodra die wijziging hier is.',
    de: 'Der Server hat 1 Änderung noch nicht angenommen: Sie beruht auf einer Version, an der jemand anderes schon weitergearbeitet hat. Sie gilt, sobald dessen Änderung hier ankommt.',
  },
  'hosted.work.held.other': {
    en: 'The server has not taken {count} changes: they were made against a version somebody else has moved on from, and they land as soon as their change arrives.',
    nl: 'De server heeft {count} wijzigingen nog niet aangenomen: ze zijn gemaakt op een versie waar iemand anders al verder mee is. Ze komen erop zodra die wijziging hier is.',
    de: 'Der Server hat {count} Änderungen noch nicht angenommen: Sie beruhen auf einer Version, an der jemand anderes schon weitergearbeitet hat. Sie gelten, sobald dessen Änderung hier ankommt.',
  },
  'hosted.work.keepThem': {
    en: 'Keep waiting',
    nl: 'Laten wachten',
    de: 'Weiter warten lassen',
  },
  'hosted.work.keepWorking': {
    en: 'You can keep working: what you make is kept here and goes out later.',
    nl: 'Je kunt doorwerken: wat je maakt, blijft hier bewaard en wordt later verzonden.',
    de: 'Sie können weiterarbeiten: Was Sie machen, bleibt hier erhalten und wird später gesendet.',
  },
  'hosted.work.lastReached': {
    en: '{host} last answered at {time}.',
    nl: '{host} antwoordde het laatst om {time}.',
    de: '{host} hat zuletzt um {time} geantwortet.',
  },
  'hosted.work.notKept.one': {
    en: '1 change was sent but could not be kept on this machine. Reloading before it is acknowledged would lose it.',
    nl: '1 wijziging is verzonden maar kon niet op deze computer worden bewaard. Als je opnieuw laadt voordat ze is bevestigd, gaat ze verloren.',
    de: '1 Änderung wurde gesendet, konnte aber auf diesem Computer nicht gespeichert werden. Wenn Sie neu laden, bevor sie bestätigt ist, geht sie verloren.',
  },
  'hosted.work.notKept.other': {
    en: '{count} changes were sent but could not be kept on this machine. Reloading before they are acknowledged would lose them.',
    nl: '{count} wijzigingen zijn verzonden maar konden niet op deze computer worden bewaard. Als je opnieuw laadt voordat ze zijn bevestigd, gaan ze verloren.',
    de: '{count} Änderungen wurden gesendet, konnten aber auf diesem Computer nicht gespeichert werden. Wenn Sie neu laden, bevor sie bestätigt sind, gehen sie verloren.',
  },
  'hosted.work.notOnServer': {
    en: 'Not on the server yet',
    nl: 'Nog niet op de server',
    de: 'Noch nicht auf dem Server',
  },
  'hosted.work.open': {
    en: 'Choose',
    nl: 'Kiezen',
    de: 'Wählen',
  },
  'hosted.work.refused.one': {
    en: 'The server would not take 1 change.',
    nl: 'De server wilde 1 wijziging niet aannemen.',
    de: 'Der Server hat 1 Änderung abgelehnt.',
  },
  'hosted.work.refused.other': {
    en: 'The server would not take {count} changes.',
    nl: 'De server wilde {count} wijzigingen niet aannemen.',
    de: 'Der Server hat {count} Änderungen abgelehnt.',
  },
  'hosted.work.settleWith': {
    en: '{change}, but {who} changed the same',
    nl: '{change}, maar {who} wijzigde hetzelfde',
    de: '{change}, aber {who} hat dasselbe geändert',
  },
  'hosted.work.signedOut.none': {
    en: 'You are signed out of this server. Sign in to continue.',
    nl: 'Je bent afgemeld bij deze server. Meld je aan om verder te gaan.',
    de: 'Sie sind bei diesem Server abgemeldet. Melden Sie sich an, um fortzufahren.',
  },
  'hosted.work.signedOut.one': {
    en: 'You are signed out of this server. 1 change is waiting; sign in to send it.',
    nl: 'Je bent afgemeld bij deze server. Er wacht 1 wijziging; meld je aan om die te verzenden.',
    de: 'Sie sind bei diesem Server abgemeldet. 1 Änderung wartet; melden Sie sich an, um sie zu senden.',
  },
  'hosted.work.signedOut.other': {
    en: 'You are signed out of this server. {count} changes are waiting; sign in to send them.',
    nl: 'Je bent afgemeld bij deze server. Er wachten {count} wijzigingen; meld je aan om ze te verzenden.',
    de: 'Sie sind bei diesem Server abgemeldet. {count} Änderungen warten; melden Sie sich an, um sie zu senden.',
  },
  'hosted.work.stuck.one': {
    en: '1 change cannot be settled here: the answer did not land. Clearing it leaves the other version standing.',
    nl: '1 wijziging kan hier niet worden afgehandeld: de keuze kwam niet aan. Als je die wist, blijft de andere versie staan.',
    de: '1 Änderung lässt sich hier nicht klären: Die Entscheidung kam nicht an. Wenn Sie sie verwerfen, bleibt die andere Version stehen.',
  },
  'hosted.work.stuck.other': {
    en: '{count} changes cannot be settled here: the answers did not land. Clearing them leaves the other versions standing.',
    nl: '{count} wijzigingen kunnen hier niet worden afgehandeld: de keuzes kwamen niet aan. Als je ze wist, blijven de andere versies staan.',
    de: '{count} Änderungen lassen sich hier nicht klären: Die Entscheidungen kamen nicht an. Wenn Sie sie verwerfen, bleiben die anderen Versionen stehen.',
  },
  'hosted.work.thisComputer': { en: 'this computer', nl: 'deze computer', de: 'diesem Computer' },
  'hosted.work.toSettle': {
    en: 'To settle',
    nl: 'Af te handelen',
    de: 'Zu klären',
  },
  'hosted.work.trailEmpty': {
    en: 'Nothing has been recorded for this server yet.',
    nl: 'Voor deze server is nog niets vastgelegd.',
    de: 'Für diesen Server ist noch nichts aufgezeichnet.',
  },
  'hosted.work.tryNow': {
    en: 'Try now',
    nl: 'Nu proberen',
    de: 'Jetzt versuchen',
  },
  'hosted.work.tryingIn': {
    en: 'Trying again in {seconds} s.',
    nl: 'Nieuwe poging over {seconds} s.',
    de: 'Neuer Versuch in {seconds} s.',
  },
  'hosted.work.waiting.one': {
    en: '1 change has not been sent yet. There is no answer from the server; it will be sent when there is.',
    nl: '1 wijziging is nog niet verzonden. De server antwoordt niet; zodra hij dat doet, wordt ze verzonden.',
    de: '1 Änderung wurde noch nicht gesendet. Der Server antwortet nicht; sobald er es tut, wird sie gesendet.',
  },
  'hosted.work.waiting.other': {
    en: '{count} changes have not been sent yet. There is no answer from the server; they will be sent when there is.',
    nl: '{count} wijzigingen zijn nog niet verzonden. De server antwoordt niet; zodra hij dat doet, worden ze verzonden.',
    de: '{count} Änderungen wurden noch nicht gesendet. Der Server antwortet nicht; sobald er es tut, werden sie gesendet.',
  },
  'hosted.wordsLeft.lead': {
    en: 'Somebody removed what you were writing about. Your words are still here: copy them if you need them.',
    nl: 'Iemand heeft verwijderd waarover je schreef. Je tekst staat er nog: kopieer die als je hem nodig hebt.',
    de: 'Jemand hat gelöscht, worüber Sie geschrieben haben. Ihr Text steht noch hier: Kopieren Sie ihn, wenn Sie ihn brauchen.',
  },
  'hosted.wordsLeft.title': {
    en: 'What you wrote has lost its place',
    nl: 'Je tekst heeft geen plek meer',
    de: 'Ihr Text hat keinen Platz mehr',
  },
  'hosted.wordsLeft.words': {
    en: 'What you wrote',
    nl: 'Wat je schreef',
    de: 'Was Sie geschrieben haben',
  },
}
