import type { ChapterText } from '../helpText.ts'

export const technology: ChapterText = {
  title: 'Zien wat waarop draait',
  intro:
    'Een technologielandschap toont wat applicaties nodig hebben: de diensten die ze gebruiken, en de platforms die deze leveren en draaiend houden. Het wordt getekend uit wat de scopes zeggen.',
  picture: 'Applicaties, de diensten die ze gebruiken, en de platforms daaronder',
  sections: {
    'technology.select': [
      'Zien waar iets op staat',
      'Druk op een kaart, en de hele keten licht op: wat die kaart nodig heeft, en wat erop leunt. Het paneel zegt hetzelfde in woorden.',
      'Een technologielandschap.',
      ['Druk op een applicatie, een dienst of een platform.', 'Lees ernaast wat erop leunt.'],
      'Druk op “Message exchange”: twaalf applicaties kunnen niet zonder.',
    ],
    'technology.use': [
      'Zeggen wat een applicatie gebruikt',
      'Sleep een applicatie op een dienst die ze gebruikt, of op een platform waarop ze draait.',
      'Een technologielandschap, of {field.uses} bij de details van een applicatie.',
      [],
      'Het nieuwe klantportaal heeft aanmelden nodig: sleep het op “Sign-in”.',
    ],
    'technology.matrix': [
      'Veel gebruik tegelijk invullen',
      'De matrix heeft een rij voor elke applicatie en een kolom voor elke dienst. Naast de naam lees je waarop ze draait.',
      '{landscape.matrix}, in de balk van een technologielandschap.',
      [
        'Loop met de pijltjestoetsen door de cellen.',
        'Druk op de spatiebalk om gebruik te zetten of weg te halen.',
      ],
      'In een half uur loop je met de teams dertig applicaties langs.',
      '{key:Space}',
    ],
    'technology.platformReport': [
      'Wat als een platform verdwijnt?',
      'Het rapport noemt elke applicatie die van een platform afhangt, en hoe: ze draait erop, of gebruikt een dienst ervan.',
      '{register.platformReport}, met een platform gekozen in het register, of {landscape.ifItWent} in het menu van de details op een technologielandschap.',
      [],
      'Het contract van een datacenter loopt af. Het rapport is de lijst van wie je moet bellen.',
    ],
    'technology.serviceReport': [
      'Wat als een dienst verdwijnt?',
      'Het rapport zegt wie een dienst gebruikt, en wie zonder zit op de dag dat hij verdwijnt.',
      '{register.serviceReport}, met een dienst gekozen in het register, of {landscape.ifItWent} in het menu van de details op een technologielandschap.',
      [],
      'Night jobs stopt volgend jaar. Twee van de vijf applicaties zijn dan al weg; drie hebben iets nieuws nodig.',
    ],
    'technology.add': [
      'Een dienst of platform toevoegen',
      'Voeg het toe waar ervoor gezorgd wordt. Andere scopes kunnen het dan gebruiken.',
      'In de kolommen van een technologielandschap: {landscape.addService} en {landscape.addPlatform}.',
      [],
      'Het platformteam voegt “Container platform” toe in zijn eigen scope.',
    ],
    'technology.show': [
      'Kiezen wat het landschap toont',
      'Klap groepen in, laat lijnen weg, kijk alleen naar wat de gekozen kaart raakt, of kleur de applicaties op hun eigenaar.',
      '{landscape.show} en {kit.colour}, in de balk van een technologielandschap.',
      [],
      'Met tweehonderd lijnen op het scherm toon je alleen die van één applicatie.',
    ],
  },
  background: [
    {
      title: 'Platforms, diensten, en wat er vanzelf bij hoort',
      text: `Een **platform** is iets waarop dingen draaien: een datacenter, een cloud, een database. Een **dienst** is wat een platform aan applicaties biedt, zoals aanmelden of reservekopieën.

Een applicatie die op een platform draait, krijgt sommige diensten erbij. Die zijn gemarkeerd als horend bij de hosting: je hoeft ze niet één voor één op te schrijven.`,
    },
  ],
}
