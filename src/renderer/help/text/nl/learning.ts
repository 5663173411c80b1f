import type { ChapterText } from '../helpText.ts'

export const learning: ChapterText = {
  title: 'Leren door te doen',
  intro:
    'Een leerpad leidt je door de app, met een kaart die naast de echte knoppen staat. Je hebt geen cursus nodig, en kunt altijd stoppen.',
  sections: {
    'learn.page': [
      'Kiezen wat je wilt leren',
      'Elk pad zegt wat je daarna kunt, hoeveel stappen het heeft en hoelang het duurt. Niemand anders ziet hoe ver je bent.',
      '{hosted.account.learn}, in het menu onder je naam.',
      [
        'Kies een pad onder {hosted.learn.page.tab.learn}.',
        'Lees wat erin zit, en druk op {hosted.progress.path.start}.',
      ],
      'Vanaf nu houd jij de roadmap bij. Daar is een pad voor.',
    ],
    'learn.offer': [
      'Het aanbod op je eerste dag',
      'Ben je nieuw, dan biedt een kaart het eerste pad aan. Druk op {hosted.learn.offer.later}, en je vindt het bij de leerpaden.',
      'Een kaart aan de rand van het venster.',
      [],
      'Vandaag wil je alleen iets opzoeken. Je legt de kaart weg.',
    ],
    'learn.start': [
      'Verdergaan met een pad',
      'Een pad onthoudt waar je was. Je kunt het ook verlaten, of opnieuw beginnen: wat je maakte, blijft.',
      '{hosted.account.learn}, in het menu onder je naam: {hosted.progress.path.resume}.',
      [],
      'Je doet drie stappen voor de lunch, en de andere drie erna.',
    ],
    'learn.guide': [
      'De kaart volgen',
      'De kaart zegt wat je nu doet, en een ring wijst de knop aan. Heb je het gedaan, dan ga je met {kit.guide.next} verder.',
      'Naast de knop waar het over gaat. Sleep de kaart weg als die in de weg zit.',
      [
        'Doe wat de vette zin zegt.',
        'Druk op {hosted.learn.takeMeThere} als je ergens anders bent.',
        'Druk op {kit.guide.skip} bij een stap die je al kent, of op {kit.guide.pause} om later verder te gaan.',
      ],
      '“Druk op een scope in de boom.” Dat doe je, en de kaart gaat mee naar de startpagina.',
    ],
    'learn.practice': [
      'Oefenen zonder gevolgen',
      'Paden waarin je iets maakt, spelen in een scope van jezelf. Alleen jij ziet hem.',
      'In de scopeboom, gemarkeerd met {hosted.practice.onlyYou}.',
      [],
      'Je tekent, verwijdert en maakt ongedaan, en geen collega merkt het.',
    ],
    'learn.recap': [
      'Aan het eind terugkijken',
      'De laatste kaart zegt wat je nu kunt, en noemt het volgende pad.',
      'Aan het eind van een pad.',
      [],
      'Je kunt nu alles vinden, en zien wat er veranderd is.',
    ],
    'learn.milestones': [
      'Badges en punten',
      'Een badge krijg je als je iets voor het eerst deed, of goed deed. Punten komen van paden die je afmaakt, bevindingen die je oplost, en observaties die je tot een resultaat brengt.',
      '{hosted.account.learn}, op het tabblad {hosted.learn.page.tab.progress}.',
      ['Druk op een badge om te lezen hoe je die verdient.'],
      'Je hebt de laatste bevinding van een scope opgelost, en kreeg {hosted.progress.badge.clearScope}.',
    ],
    'learn.challenges': [
      'Een uitdaging aangaan',
      'Een uitdaging is iets in je eigen organisatie dat gedaan moet worden, en klein genoeg is om af te maken.',
      '{hosted.learn.page.challenges}, op de pagina {hosted.account.learn}.',
      ['Lees waar het over gaat, en tot wanneer.', 'Druk op {hosted.learn.page.accept}.'],
      'Vijf applicaties hebben geen eigenaar. Jij vindt er voor elk een.',
    ],
    'learn.hideScoring': [
      'Leren zonder punten en badges',
      'Niet iedereen wil geteld worden. De leerpaden blijven, en alles wat je hebt verdiend ook.',
      '{hosted.learn.page.hide}, in het menu onder je naam.',
      [],
      'Je wilt alleen weten hoe het werkt.',
    ],
  },
}
