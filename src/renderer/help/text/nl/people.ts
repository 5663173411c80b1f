import type { ChapterText } from '../helpText.ts'

export const people: ChapterText = {
  title: 'Mensen, en hun namen',
  intro:
    'Het personenregister noemt iedereen die eigenaar is, beslist of een rol heeft. Records verwijzen ernaar, dus een nieuwe naam wijzig je op één plek, en een naam kan overal worden vergeten.',
  picture: 'Mensen met hun rollen; de laatste heeft er geen',
  sections: {
    'people.add': [
      'Een persoon toevoegen',
      'Naam en e-mail zijn genoeg. Is er al iemand met bijna dezelfde naam, dan vraagt de app of het dezelfde persoon is.',
      '{people.add}, op de pagina {frame.people}.',
      [],
      'Maandag begint een nieuwe monteur. Je voegt haar toe, en geeft haar in het organogram een rol.',
    ],
    'people.me': [
      'Zeggen welke persoon jij bent',
      'Dan staat je naam bij je opmerkingen, kunnen lijsten tonen wat van jou is, en vindt het organogram je.',
      '{people.thisIsMe}, in het menu bij jezelf op de pagina {frame.people}.',
      [],
      'Je drukt één keer op {people.thisIsMe}, en hoeft jezelf nooit meer te kiezen.',
    ],
    'people.leave': [
      'Als iemand weggaat',
      'Geef de laatste dag. Alle rollen eindigen dan, en na een tijd wordt de naam vergeten.',
      '{people.markLeftAsk}, in het menu bij een persoon.',
      [
        'Geef de laatste dag.',
        'Lees wat het doet: welke rollen eindigen, en welke eenheden dan zonder zitten.',
        'Druk op {people.markLeft}.',
      ],
      'De product owner vertrekt in juni. Vanaf juli toont het organogram de vacature.',
    ],
    'people.review': [
      'Staat iemand er dubbel in?',
      'De app vindt mensen die dezelfde lijken te zijn. Jij beslist.',
      '{people.tabReview}, op de pagina {frame.people}. Het tabblad is er als er iets te beslissen is.',
      ['Druk op {people.mergeConfirm} en kies wie blijft staan, of druk op {people.notSame}.'],
      '“J. Kettler” en “Jonas Kettler” hebben hetzelfde e-mailadres. Je voegt ze samen.',
    ],
    'people.privacy': [
      'Bepalen hoelang namen bewaard blijven',
      'Een tijd na de laatste dag wordt een naam vergeten: records tonen dan een code. Later verdwijnt ook de rest. Je kiest hier ook of agents namen of codes zien.',
      '{people.tabPrivacy}, op de pagina {frame.people}.',
      [],
      'Een naam blijft een jaar na de laatste dag, want zo lang wordt ernaar gevraagd.',
    ],
    'people.held': [
      'Zien wat er over iemand bewaard wordt',
      'Alles wat het werk van deze organisatie over iemand zegt, in elke scope. Geef het als die persoon erom vraagt; dat mag volgens de AVG.',
      '{people.holdAsk}, in het menu bij een persoon.',
      [],
      'Een oud-collega vraagt wat jullie nog van haar weten. Je kopieert het antwoord in een brief.',
    ],
    'people.list': [
      'Veel mensen tegelijk toevoegen',
      'Plak een lijst, bijvoorbeeld uit Excel, of kies een CSV-bestand, met één persoon per regel. Er wordt niets toegevoegd voor je hebt gezien wat er gebeurt.',
      '{people.importCsv}, op de pagina {frame.people}.',
      [],
      'Je wilt de lijst van personeelszaken importeren. Dertig zijn nieuw, en twee staan er al.',
    ],
  },
}
