import type { GettingStartedText } from '../helpText.ts'

export const gettingStarted: GettingStartedText = {
  title: 'Aan de slag',
  intro: 'Zes korte stappen, zo’n tien minuten. Het voorbeeld is de beste plek om ze te proberen.',
  steps: [
    {
      title: 'Weten waar het voor is',
      text: 'Hier teken je **hoe een organisatie werkt**, en bewaar je de besluiten, problemen en plannen naast waar ze over gaan. Elk deel van de organisatie is een **scope**, met een startpagina zoals deze.',
      picture: 'De startpagina van een scope: de weergaven, en wat er bewaard wordt',
    },
    {
      title: 'Je weg vinden',
      text: 'De balken bovenaan zijn overal hetzelfde: de weg terug (1), de plekken van een scope (2). De boom (3) leidt naar alle scopes, en het paneel (4) vertelt over wat je kiest.',
      picture: 'Delen van het venster; druk erop om ze alle vier te zien',
    },
    {
      title: 'Een weergave openen',
      text: 'Druk op de startpagina van een scope op een weergave. **Druk daarop op een kaart**: de details openen ernaast, en de lijnen springen eruit.',
      picture: 'De weergaven van een scope',
    },
    {
      title: 'Toevoegen en verbinden',
      text: 'Druk op {bar.add}, kies {kind.application}, typ een naam en druk op {key:Enter}. **Sleep dan van de rand van de ene kaart naar de andere** om te zeggen wat ertussen loopt. Alles kun je ongedaan maken.',
      picture: 'Een nieuwe kaart, verbonden met de eerste',
    },
    {
      title: 'Opschrijven wat je ziet',
      text: 'Gaat er iets mis, of juist opvallend goed? Druk op {observation.new}, en zeg wat je zag, waar, en wie het raakt. Later vraag je waarom, en zoek je wat zou helpen.',
      picture: 'Observaties, en de knop voor een nieuwe',
    },
    {
      title: 'Zelf verdergaan',
      text: 'Het **vraagteken** opent de help over het scherm waar je bent. {key:?} toont alle toetsen. En {key:Mod+K} vindt alles.',
      picture: 'Het vraagteken, in de eerste balk',
    },
  ],
}
