import type { ChapterText } from '../helpText.ts'

export const agent: ChapterText = {
  title: 'Met een AI-assistent werken',
  intro:
    'Een assistent van jouw keuze kan dit werk lezen en samen met jou wijzigen. Je ziet elke stap, kunt hem stoppen, en kunt terugnemen wat hij deed.',
  picture: 'Een agent aan het werk; de stippen tonen wat hij heeft gewijzigd',
  sections: {
    'agent.connect': [
      'Een assistent verbinden',
      'De app biedt haar gereedschap aan assistenten op dezelfde computer aan. Zelf stuurt de app niets weg.',
      '{menu.connectAgent}, in het menu {menu.file}.',
      [
        'Zet {agent.enable} aan.',
        'Kies je assistent, en kopieer er één keer in wat er staat.',
        'Vraag hem iets over je werk.',
      ],
      '“Welke applicaties hebben geen eigenaar, en wie zou het kunnen zijn?”',
    ],
    'frame.agent': [
      'Meekijken en stoppen',
      'Terwijl een assistent werkt, zegt een balk wat hij doet. Je kunt zelf gewoon doorwerken.',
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
      title: 'Wat een assistent kan zien en doen',
      text: `Een assistent ziet wat jij ziet. Hij wijzigt het werk volgens dezelfde regels als jij: wat jij niet mag, mag hij ook niet.

Of hij namen van mensen ziet of codes, staat op de pagina {frame.people}, onder {people.tabPrivacy}.`,
    },
  ],
}
