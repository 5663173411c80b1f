import { LANGUAGES } from '#shared/words/languages.ts'
import { registerStrings } from '#shared/words/registerStrings.ts'
import { textsIn, type WordRows } from '#shared/words/wordRows.ts'

/** Fetched once somebody looks at what agents do. */
export const agentsWords: WordRows = {
  'hosted.agents.accountPage': {
    en: 'Account and sign-in',
    nl: 'Account en aanmelding',
    de: 'Konto und Anmeldung',
  },
  'hosted.agents.added': { en: 'added', nl: 'toegevoegd', de: 'hinzugefügt' },
  'hosted.agents.address': { en: 'Address for agents', nl: 'Adres voor agents', de: 'Adresse für Agenten' },
  'hosted.agents.after': { en: 'After', nl: 'Na', de: 'Nachher' },
  'hosted.agents.anAgent': { en: 'An agent', nl: 'Een agent', de: 'Ein Agent' },
  'hosted.agents.before': { en: 'Before', nl: 'Voor', de: 'Vorher' },
  'hosted.agents.by': { en: '{client} for {who}', nl: '{client} voor {who}', de: '{client} für {who}' },
  'hosted.agents.cancel': { en: 'Keep it', nl: 'Laten staan', de: 'Behalten' },
  'hosted.agents.changes': {
    en: 'Changes by agents',
    nl: 'Wijzigingen door agents',
    de: 'Änderungen durch Agenten',
  },
  'hosted.agents.clientKind': {
    en: 'signed in by itself, {scopes}',
    nl: 'zelf aangemeld, {scopes}',
    de: 'selbst angemeldet, {scopes}',
  },
  'hosted.agents.connected': { en: 'Let in', nl: 'Toegelaten', de: 'Zugelassen' },
  'hosted.agents.copied': { en: 'Copied', nl: 'Gekopieerd', de: 'Kopiert' },
  'hosted.agents.copy': { en: 'Copy', nl: 'Kopiëren', de: 'Kopieren' },
  'hosted.agents.days': { en: 'Days that it lasts', nl: 'Dagen dat het geldt', de: 'Gültig für Tage' },
  'hosted.agents.emptyAction': {
    en: 'Connect an agent',
    nl: 'Een agent verbinden',
    de: 'Einen Agenten verbinden',
  },
  'hosted.agents.emptyBody': {
    en: 'What an agent changes stands here, and can be put back.',
    nl: 'Wat een agent wijzigt, staat hier en kan worden teruggezet.',
    de: 'Was ein Agent ändert, steht hier und lässt sich zurücksetzen.',
  },
  'hosted.agents.emptyTitle': {
    en: 'No agent has changed anything in the last {days} days',
    nl: 'Geen agent heeft de laatste {days} dagen iets gewijzigd',
    de: 'In den letzten {days} Tagen hat kein Agent etwas geändert',
  },
  'hosted.agents.endsAt': { en: 'until {when}', nl: 'tot {when}', de: 'bis {when}' },
  'hosted.agents.field': { en: 'What', nl: 'Wat', de: 'Was' },
  'hosted.agents.filterClient': { en: 'Agent', nl: 'Agent', de: 'Agent' },
  'hosted.agents.filterPerson': { en: 'For', nl: 'Voor', de: 'Für' },
  'hosted.agents.filterScope': { en: 'Scope', nl: 'Scope', de: 'Bereich' },
  'hosted.agents.intro': {
    en: 'An agent works on the server itself, in your name, and everybody sees its changes at once.',
    nl: 'Een agent werkt op de server zelf, in jouw naam, en iedereen ziet zijn wijzigingen meteen.',
    de: 'Ein Agent arbeitet auf dem Server selbst, in Ihrem Namen, und alle sehen seine Änderungen sofort.',
  },
  'hosted.agents.localOpen': {
    en: 'Connect to this computer',
    nl: 'Met deze computer verbinden',
    de: 'Mit diesem Computer verbinden',
  },
  'hosted.agents.nameFirst': {
    en: 'Say what it is for, and for how many days.',
    nl: 'Zeg waar het voor is, en voor hoeveel dagen.',
    de: 'Sagen Sie, wofür es ist und für wie viele Tage.',
  },
  'hosted.agents.neverUsed': { en: 'never used', nl: 'nooit gebruikt', de: 'nie benutzt' },
  'hosted.agents.newToken': { en: 'Make a token', nl: 'Token maken', de: 'Token erstellen' },
  'hosted.agents.none': {
    en: 'No agent is let in yet.',
    nl: 'Er is nog geen agent toegelaten.',
    de: 'Noch ist kein Agent zugelassen.',
  },
  'hosted.agents.nothingToShow': {
    en: 'There is nothing to show.',
    nl: 'Er is niets te tonen.',
    de: 'Es gibt nichts zu zeigen.',
  },
  'hosted.agents.openOnBoard': { en: 'Open the scope', nl: 'De scope openen', de: 'Den Bereich öffnen' },
  'hosted.agents.putBack': { en: 'Put back', nl: 'Terugzetten', de: 'Zurücksetzen' },
  'hosted.agents.putBackAlready': {
    en: 'Somebody has put this back already.',
    nl: 'Iemand heeft dit al teruggezet.',
    de: 'Jemand hat das schon zurückgesetzt.',
  },
  'hosted.agents.putBackBody': {
    en: 'Everything is as it was before. Changes that others have made since stay.',
    nl: 'Alles wordt zoals het was. Wijzigingen die anderen sindsdien hebben gemaakt, blijven.',
    de: 'Alles wird, wie es war. Änderungen, die andere seitdem gemacht haben, bleiben.',
  },
  'hosted.agents.putBackBy': {
    en: 'put back by {who} at {when}',
    nl: 'teruggezet door {who} om {when}',
    de: 'zurückgesetzt von {who} um {when}',
  },
  'hosted.agents.putBackByYou': {
    en: 'put back by you at {when}',
    nl: 'door jou teruggezet om {when}',
    de: 'von Ihnen zurückgesetzt um {when}',
  },
  'hosted.agents.putBackDone': {
    en: 'It is put back.',
    nl: 'Het is teruggezet.',
    de: 'Es ist zurückgesetzt.',
  },
  'hosted.agents.putBackDoneScopes': {
    en: 'It is put back in {count} scopes.',
    nl: 'Het is teruggezet in {count} scopes.',
    de: 'Es ist in {count} Bereichen zurückgesetzt.',
  },
  'hosted.agents.putBackMoved': {
    en: 'Others have gone on from there, so it cannot be put back. Change it by hand.',
    nl: 'Anderen zijn daarop verdergegaan, dus het kan niet worden teruggezet. Wijzig het met de hand.',
    de: 'Andere haben darauf aufgebaut, daher geht es nicht zurück. Ändern Sie es von Hand.',
  },
  'hosted.agents.putBackNote': {
    en: 'Putting it back is a change too, and stands in the history.',
    nl: 'Terugzetten is ook een wijziging en staat in de geschiedenis.',
    de: 'Auch das Zurücksetzen ist eine Änderung und steht im Verlauf.',
  },
  'hosted.agents.putBackRefused': {
    en: 'It was not put back: {why}',
    nl: 'Het is niet teruggezet: {why}',
    de: 'Es wurde nicht zurückgesetzt: {why}',
  },
  'hosted.agents.putBackSession': {
    en: 'Put all of it back',
    nl: 'Alles terugzetten',
    de: 'Alles zurücksetzen',
  },
  'hosted.agents.putBackTitle': {
    en: '{client}: put back all changes ({count})?',
    nl: '{client}: alle wijzigingen terugzetten ({count})?',
    de: '{client}: alle Änderungen zurücksetzen ({count})?',
  },
  'hosted.agents.read': { en: 'Read', nl: 'Lezen', de: 'Lesen' },
  'hosted.agents.readFailed': {
    en: 'The server did not answer.',
    nl: 'De server gaf geen antwoord.',
    de: 'Der Server hat nicht geantwortet.',
  },
  'hosted.agents.readerOnly': {
    en: 'You may only read here, and so may your agents.',
    nl: 'Je mag hier alleen lezen, en je agents dus ook.',
    de: 'Sie dürfen hier nur lesen, Ihre Agenten also auch.',
  },
  'hosted.agents.remove': { en: 'Shut out', nl: 'Buitensluiten', de: 'Aussperren' },
  'hosted.agents.removed': { en: 'removed', nl: 'verwijderd', de: 'entfernt' },
  'hosted.agents.revoke': { en: 'Revoke', nl: 'Intrekken', de: 'Widerrufen' },
  'hosted.agents.revokeFailed': {
    en: '“{name}” is still let in: the server could not be told. Try again.',
    nl: '“{name}” is nog toegelaten: de server was niet te bereiken. Probeer het opnieuw.',
    de: '„{name}“ ist noch zugelassen: Der Server war nicht zu erreichen. Versuchen Sie es erneut.',
  },
  'hosted.agents.rowPutBack': { en: 'put back', nl: 'teruggezet', de: 'zurückgesetzt' },
  'hosted.agents.scopes.one': { en: '1 scope', nl: '1 scope', de: '1 Bereich' },
  'hosted.agents.scopes.other': { en: '{count} scopes', nl: '{count} scopes', de: '{count} Bereichen' },
  'hosted.agents.scripts': {
    en: 'Agents can call single tools, or run scripts over the whole organisation.',
    nl: 'Agents kunnen losse tools aanroepen of scripts over de hele organisatie draaien.',
    de: 'Agenten können einzelne Werkzeuge aufrufen oder Skripte über die ganze Organisation ausführen.',
  },
  'hosted.agents.scriptsOlder': {
    en: 'Agents can call single tools here. Scripts come once the server is updated.',
    nl: 'Agents kunnen hier losse tools aanroepen. Scripts komen zodra de server is bijgewerkt.',
    de: 'Agenten können hier einzelne Werkzeuge aufrufen. Skripte kommen, sobald der Server aktualisiert ist.',
  },
  'hosted.agents.sessionAt': { en: '{day}, {from}', nl: '{day}, {from}', de: '{day}, {from}' },
  'hosted.agents.sessionCount.one': {
    en: '1 change in {scopes}',
    nl: '1 wijziging in {scopes}',
    de: '1 Änderung in {scopes}',
  },
  'hosted.agents.sessionCount.other': {
    en: '{count} changes in {scopes}',
    nl: '{count} wijzigingen in {scopes}',
    de: '{count} Änderungen in {scopes}',
  },
  'hosted.agents.sessionFor': {
    en: '{client} for {who}',
    nl: '{client} voor {who}',
    de: '{client} für {who}',
  },
  'hosted.agents.sessionForYou': { en: '{client} for you', nl: '{client} voor jou', de: '{client} für Sie' },
  'hosted.agents.sessionWhen': {
    en: '{day}, {from} to {to}',
    nl: '{day}, {from} tot {to}',
    de: '{day}, {from} bis {to}',
  },
  'hosted.agents.shownOnce': {
    en: 'The token is shown only once. Whoever has it works in your name.',
    nl: 'Het token wordt maar één keer getoond. Wie het heeft, werkt in jouw naam.',
    de: 'Das Token wird nur einmal gezeigt. Wer es hat, arbeitet in Ihrem Namen.',
  },
  'hosted.agents.tabChanges': {
    en: 'What they changed',
    nl: 'Wat ze wijzigden',
    de: 'Was sie geändert haben',
  },
  'hosted.agents.tabConnect': { en: 'Connect', nl: 'Verbinden', de: 'Verbinden' },
  'hosted.agents.theRest': { en: 'Everything else', nl: 'Al het andere', de: 'Alles andere' },
  'hosted.agents.title': { en: 'Agents', nl: 'Agents', de: 'Agenten' },
  'hosted.agents.tokenKind': { en: 'token, {scopes}', nl: 'token, {scopes}', de: 'Token, {scopes}' },
  'hosted.agents.tokenName': { en: 'What it is for', nl: 'Waar het voor is', de: 'Wofür es ist' },
  'hosted.agents.tokenRefused': {
    en: 'No token was made: {why}',
    nl: 'Er is geen token gemaakt: {why}',
    de: 'Es wurde kein Token erstellt: {why}',
  },
  'hosted.agents.untilRemoved': {
    en: 'until you shut it out',
    nl: 'tot je hem buitensluit',
    de: 'bis Sie es aussperren',
  },
  'hosted.agents.usedAt': {
    en: 'last used on {when}',
    nl: 'laatst gebruikt op {when}',
    de: 'zuletzt benutzt am {when}',
  },
  'hosted.agents.wayAddress': {
    en: 'With the address alone',
    nl: 'Met alleen het adres',
    de: 'Nur mit der Adresse',
  },
  'hosted.agents.wayAddressHow': {
    en: 'Give your agent the address above. It opens a page of this server, on which you let it in.',
    nl: 'Geef je agent het adres hierboven. Hij opent een pagina van deze server, waarop je hem toelaat.',
    de: 'Geben Sie Ihrem Agenten die Adresse oben. Er öffnet eine Seite dieses Servers, auf der Sie ihn zulassen.',
  },
  'hosted.agents.wayAddressWho': {
    en: 'For agents that can sign in by themselves',
    nl: 'Voor agents die zichzelf kunnen aanmelden',
    de: 'Für Agenten, die sich selbst anmelden können',
  },
  'hosted.agents.wayToken': { en: 'With a token', nl: 'Met een token', de: 'Mit einem Token' },
  'hosted.agents.wayTokenWho': {
    en: 'For agents and scripts that cannot',
    nl: 'Voor agents en scripts die dat niet kunnen',
    de: 'Für Agenten und Skripte, die das nicht können',
  },
  'hosted.agents.worthALook': {
    en: 'Worth a look: something was removed',
    nl: 'Het bekijken waard: er is iets verwijderd',
    de: 'Einen Blick wert: Etwas wurde entfernt',
  },
  'hosted.agents.write': { en: 'Write', nl: 'Schrijven', de: 'Schreiben' },
}

/** Answers the keys that the app has itself. */
export function registerAgentsStrings(): readonly string[] {
  return LANGUAGES.flatMap((language) => registerStrings(language, textsIn(agentsWords, language)))
}
