import type { ChapterText } from '../helpText.ts'

export const learning: ChapterText = {
  title: 'Leren door te doen',
  intro:
    'Een leerpad leidt je door de app, met een kaart die naast de echte knoppen staat. Je hebt geen cursus nodig, en kunt altijd stoppen.',
  sections: {
    'learn.page': [
      'Kiezen wat je wilt leren',
      'Elk pad zegt wat je daarna kunt, en hoeveel stappen het heeft.',
      '{hosted.learn.paths}, in het menu onder je naam.',
      [],
      'Vanaf nu houd jij de roadmap bij. Daar is een pad voor.',
    ],
    'learn.offer': [
      'Het aanbod op je eerste dag',
      'Ben je nieuw, dan biedt een kaart het eerste pad aan. Zeg later, en je vindt het bij de leerpaden.',
      'Een kaart aan de rand van het venster.',
      [],
      'Vandaag wil je alleen iets opzoeken. Je legt de kaart weg.',
    ],
    'learn.start': [
      'Een pad beginnen, of ermee verdergaan',
      'Een pad onthoudt waar je was.',
      '{hosted.learn.paths}: open een pad en begin.',
      [],
      'Je doet drie stappen voor de lunch, en de andere drie erna.',
    ],
    'learn.guide': [
      'De kaart volgen',
      'De kaart zegt wat je nu doet, en een ring wijst de knop aan. Heb je het gedaan, dan komt de volgende stap vanzelf.',
      'Naast de knop waar het over gaat. Sleep de kaart weg als ze in de weg zit.',
      ['Doe wat de vette zin zegt.', 'Sla een stap over die je al kent.'],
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
      'Badges',
      'Een badge krijg je als je iets voor het eerst deed, of goed deed. Bij elke staat hoe je haar verdient.',
      '{hosted.progress.open}, in het menu onder je naam.',
      [],
      'Je hebt de laatste bevinding van een scope opgelost, en kreeg {hosted.progress.badge.clearScope}.',
    ],
    'learn.challenges': [
      'Een uitdaging aangaan',
      'Een uitdaging is iets in je eigen organisatie dat gedaan moet worden, en klein genoeg is voor vandaag.',
      'Naast de leerpaden.',
      [],
      'Vijf applicaties hebben geen eigenaar. Jij vindt er voor elk een.',
    ],
    'learn.hideScoring': [
      'Leren zonder punten en badges',
      'Niet iedereen wil geteld worden. Verberg punten en badges, en de paden blijven zoals ze zijn.',
      'Op de pagina van je voortgang.',
      [],
      'Je wilt alleen weten hoe het werkt.',
    ],
  },
}
