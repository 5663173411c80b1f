import type { ChapterText } from '../helpText.ts'

export const guidance: ChapterText = {
  title: 'Principes, onderwerpen en bouwstenen',
  intro:
    'Drie manieren om veel scopes gelijk te laten kiezen. Een principe zegt hoe keuzes worden gemaakt, een onderwerp loopt door de organisatie heen, en een bouwsteen is een behoefte die één keer voor allen wordt opgelost.',
  picture: 'De principes van een organisatie',
  sections: {
    'principles.read': [
      'Zien welke principes gelden',
      'Een principe geldt in zijn eigen scope en in alle scopes eronder. Je ziet ook hoe vaak het wordt aangehaald, en of het klopte.',
      '{frame.principles}, onder {frame.acrossOrganisation} in de scopeboom.',
      [],
      '“One place gives out each fact” is voor de organisatie gemaakt, en geldt voor jouw team.',
    ],
    'principles.write': [
      'Een principe schrijven',
      'Schrijf een of twee zinnen waar iemand het mee oneens kan zijn, en wat ze van mensen vragen.',
      '{principles.new}, op de pagina {frame.principles}.',
      [
        'Schrijf de uitspraak, en wat ze vraagt.',
        'Zeg of besluiten ervan mogen afwijken.',
        'Bespreek het, en druk op {principles.accept}.',
      ],
      '“Say it in plain words” vraagt dat een buurman elke brief kan lezen.',
    ],
    'principles.cite': [
      'Naar een principe verwijzen',
      'Een besluit kan een principe volgen, of er met een reden van afwijken. Een observatie kan zeggen dat het klopte, schuurde of ontbrak.',
      '{principles.cite}, bij een besluit, een plan, een applicatie of een observatie.',
      [],
      'Het besluit voor onze eigen opslag ondersteunt “Keep no more than you need”.',
    ],
    'topics.read': [
      'Een onderwerp volgen',
      'Een onderwerp raakt veel scopes en hoort bij geen ervan. Het kan eigen principes en bouwstenen hebben, die gelden waar het speelt.',
      '{frame.topics}, onder {frame.acrossOrganisation} in de scopeboom.',
      [],
      '“Data protection” speelt bij Customers en Metering. Beide zien de principes ervan.',
    ],
    'topics.link': [
      'Zeggen dat een onderwerp in een scope speelt',
      'De scope krijgt dan wat het onderwerp bewaart. Je kunt zeggen van wanneer tot wanneer.',
      '{topics.addTopic}, op de startpagina van de scope.',
      ['Kies een of meer onderwerpen.', 'Druk op {topics.chooseAdd}.'],
      'Het project voor meterstanden per uur neemt op zijn eerste dag “Data protection” op.',
    ],
    'blocks.read': [
      'Een bouwsteen vinden',
      'Een bouwsteen is iets wat op meer plekken nodig is, met de eisen en de opties die het zouden kunnen zijn. Zie wie ze heeft vergeleken, en wat er gekozen is.',
      '{frame.buildingBlocks}, onder {frame.acrossOrganisation} in de scopeboom.',
      [],
      'Je moet berichten uitwisselen. Twee teams hebben al vier producten vergeleken.',
    ],
    'blocks.require': [
      'Zeggen wat er nodig is',
      'Schrijf op wat een oplossing moet kunnen, en hoeveel elk gebruik daarvan nodig heeft.',
      '{blocks.new}, en dan {blocks.requirements}.',
      [
        'Voeg capabilities toe, één per regel. Een uitroepteken maakt er een must van.',
        'Voeg toe waar het voor gebruikt wordt, en zeg hoeveel elk nodig heeft.',
        'Voeg de opties toe.',
      ],
      'Apparaten op straat hebben kleine berichten nodig. Billing mag er geen kwijtraken.',
      '0 tot en met 4 in een cel',
    ],
    'blocks.compare': [
      'De opties voor je scope vergelijken',
      'Zeg hoe goed elke optie dekt wat je nodig hebt. De app rekent uit welke het best past, en welke een must niet haalt.',
      '{blocks.evaluateFor}, op de pagina van een bouwsteen.',
      [
        'Kies waar je hem voor gebruikt.',
        'Beoordeel de opties.',
        'Druk op {blocks.propose} om er een besluit van te maken.',
      ],
      'De goedkoopste optie haalt een must niet. Het besluit zegt dat, in cijfers.',
    ],
    'principles.groups': [
      'Principes in groepen zetten',
      'Groepen brengen orde in een lange lijst.',
      '{principles.manageGroups}, op de pagina {frame.principles}.',
      [],
      'Gegevens, bouwen, mensen: drie groepen voor twintig principes.',
    ],
    'principles.retire': [
      'Een principe intrekken',
      'Het geldt niet meer. Wat ernaar verwees, blijft zoals het was.',
      '{principles.retire}, in het menu van het principe.',
      [],
      'Alles staat in de cloud, dus “Eerst de cloud” heeft zijn werk gedaan.',
    ],
  },
}
