import type { ChapterText } from '../helpText.ts'

export const agents: ChapterText = {
  title: 'Assistenten op een server',
  intro:
    'Een AI-assistent kan ook op de server zelf werken, in jouw naam. Jij bepaalt wat hij mag en hoelang, en kunt terugzetten wat hij wijzigde.',
  sections: {
    'agents.page': [
      'Zien welke assistenten toegang hebben',
      'De pagina noemt de assistenten die je hebt toegelaten, en wat elk heeft gedaan.',
      '{frame.find}: typ {frame.agents}.',
      [],
      'Je weet niet meer of de oude assistent nog toegang heeft. Ja, tot vrijdag.',
    ],
    'agents.connect': [
      'Een assistent toelaten',
      'Geef hem het adres voor agents, en bevestig dat hij in jouw naam mag werken.',
      'De pagina {frame.agents}.',
      ['Kopieer het adres in je assistent.', 'Meld je aan als hij dat vraagt, en zeg wat hij mag.'],
      'Hij mag alles lezen, en alleen schrijven in de scope van je project.',
    ],
    'agents.revoke': [
      'Een assistent buitensluiten',
      'Vanaf dan kan hij niets meer lezen of schrijven. Wat hij deed, blijft.',
      'De pagina {frame.agents}.',
      [],
      'De proef is voorbij, dus je neemt zijn toegang terug.',
    ],
    'agents.changes': [
      'Zien wat een assistent heeft gewijzigd',
      'Zijn wijzigingen staan er per keer dat hij werkte, met wat er eerst stond.',
      'De pagina {frame.agents}.',
      [],
      'Vannacht gaf hij veertig applicaties een categorie. Je leest de lijst door bij de koffie.',
    ],
    'agents.putBack': [
      'Terugzetten wat hij wijzigde',
      'Zet één wijziging terug, of alles van één keer. Wat mensen sindsdien hebben gewijzigd, blijft.',
      'De pagina {frame.agents}, met een sessie open.',
      [],
      'Hij hield twee afdelingen voor één. Dat zet je terug, en de rest houd je.',
    ],
  },
}
