import type { ChapterText } from '../helpText.ts'

export const agent: ChapterText = {
  title: 'Met een AI-agent werken',
  intro:
    'Een agent is een AI-assistent van jouw keuze. Hij kan dit werk lezen en samen met jou wijzigen. Je ziet elke stap, kunt hem stoppen, en kunt terugdraaien wat hij deed.',
  picture: 'Een agent aan het werk op een bord; een balk zegt wat hij doet',
  sections: {
    'agent.connect': [
      'Een agent verbinden',
      'De app biedt agents op dezelfde computer zijn tools aan, via MCP. Zelf stuurt de app niets weg.',
      '{menu.connectAgent}, in het menu {menu.file}.',
      [
        'Zet {agent.enable} aan.',
        'Kies je agent, en kopieer er één keer in wat er staat.',
        'Vraag hem iets over je werk.',
      ],
      '“Welke applicaties hebben geen eigenaar, en wie zou het kunnen zijn?”',
    ],
    'frame.agent': [
      'Meekijken en stoppen',
      'Terwijl een agent werkt, zegt een balk wat hij doet. Je kunt zelf gewoon doorwerken.',
      'De balk bovenaan, en {frame.agent} in de eerste balk.',
      [
        'Druk op {agent.stop} als het de verkeerde kant op gaat.',
        'Maak zijn stappen ongedaan zoals die van jezelf.',
      ],
      'Hij ruimt een bord op dat al goed was. Je stopt hem, en maakt één stap ongedaan.',
    ],
  },
  background: [
    {
      title: 'Wat een agent kan zien en doen',
      text: `Een agent ziet wat jij ziet. Hij wijzigt het werk volgens dezelfde regels als jij: wat jij niet mag, mag hij ook niet.

Of hij namen van mensen ziet of codes, staat op de pagina {frame.people}, onder {people.tabPrivacy}.`,
    },
  ],
}
