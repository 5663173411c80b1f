import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Agents op een server',
  intro:
    'Een AI-agent kan ook op de server zelf werken, in jouw naam. Jij bepaalt wat hij mag en hoelang, en kunt terugzetten wat hij wijzigde.',
  sections: {
    'agents.page': [
      'Zien welke agents toegang hebben',
      'De pagina noemt de agents die je hebt toegelaten, en wat elk heeft gedaan.',
      '{frame.agents}, in de eerste balk.',
      [],
      'Je weet niet meer of de oude agent nog toegang heeft. Ja, tot vrijdag.',
    ],
    'agents.connect': [
      'Een agent toelaten',
      'Sommige agents kunnen zich zelf aanmelden: aan het adres hebben ze genoeg. Voor andere maak je een token, dat zo lang geldt als je zegt.',
      'De pagina {frame.agents}, op het tabblad {hosted.agents.tabConnect}.',
      [
        'Kopieer {hosted.agents.address} in je agent.',
        'Laat hem toe op de pagina die hij opent, of druk op {hosted.agents.newToken} en kopieer dat ook.',
      ],
      'Een script leest elke nacht het register. Het krijgt een token voor een jaar.',
    ],
    'agents.revoke': [
      'Een agent buitensluiten',
      'Vanaf dat moment kan hij niets meer lezen of schrijven. Wat hij deed, blijft.',
      '{hosted.agents.connected}, op het tabblad {hosted.agents.tabConnect} van de pagina {frame.agents}.',
      ['Druk op {hosted.agents.remove}, of bij een token op {hosted.agents.revoke}.'],
      'De proef is voorbij, dus je trekt zijn toegang in.',
    ],
    'agents.changes': [
      'Zien wat een agent heeft gewijzigd',
      'Zijn wijzigingen staan er per keer dat hij werkte, met wat er eerst stond.',
      'De pagina {frame.agents}, op het tabblad {hosted.agents.tabChanges}.',
      ['Druk op een wijziging om die ernaast te lezen.'],
      'Vannacht gaf hij veertig applicaties een categorie. Je leest de lijst door bij de koffie.',
    ],
    'agents.putBack': [
      'Terugzetten wat hij wijzigde',
      'Wat mensen sindsdien hebben gewijzigd, blijft. Iets terugzetten is ook een wijziging, en staat in de geschiedenis.',
      '{hosted.agents.putBack}, bij een wijziging, of {hosted.agents.putBackSession} voor alles van één keer.',
      [],
      'Hij hield twee afdelingen voor één. Dat zet je terug, en de rest houd je.',
    ],
  },
}
