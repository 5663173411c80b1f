import type { ChapterText } from '../helpText.ts'

export const roadmap: ChapterText = {
  title: 'Plannen wat verandert, en wanneer',
  intro:
    'Een plan zegt wat het invoert, uitfaseert en wijzigt, en op welke dagen. De roadmap zet alle plannen op één tijdlijn, met de applicaties die ze raken.',
  picture: 'Plannen en applicaties langs de maanden',
  sections: {
    'roadmap.read': [
      'De roadmap lezen',
      'Elke balk is een plan, een applicatie of een koppeling, van de eerste tot de laatste dag. Een klein teken zegt dat een controle iets heeft gevonden.',
      'De pagina {common.roadmap}.',
      [
        'Kies weken, maanden, kwartalen of jaren, of druk op {kit.axis.fit} om alles te zien.',
        'Versleep de lijn van de dag om te zien hoe het bord er dan voor staat.',
      ],
      'In de zomer draaien er twee systemen naast elkaar. De roadmap toont hoelang.',
    ],
    'roadmap.reader': [
      'Over één regel lezen',
      'Druk op een naam, en ernaast staat wat het is, welke plannen het noemen, en wat erbij hoort.',
      'De pagina {common.roadmap}.',
      [],
      'Druk op “Meter bench”: die verdwijnt in 2034, en geen plan regelt een vervanger.',
    ],
    'plan.new': [
      'Een plan maken',
      'Noem het naar wat er daarna anders is. De rest kan groeien.',
      '{roadmap.newPlan}, op de pagina {common.roadmap}.',
      [
        'Geef het plan een naam.',
        'Geef het onder {plan.window} een eerste en een laatste dag, als je die weet.',
        'Voeg toe wat het invoert, uitfaseert of wijzigt.',
      ],
      '“Weg van de briefpers”, van januari tot en met juni.',
    ],
    'plan.open': [
      'Een plan tot een eind brengen',
      'De pagina van een plan bevat alles erover, en zegt wat er voor de volgende stap nog nodig is: een dag, een eigenaar, een geaccepteerd besluit.',
      'Druk op een plan op de roadmap, en dan op {roadmap.openPlan}.',
      ['Breng in orde wat de volgende stap tegenhoudt.', 'Druk bovenaan op de volgende stap.'],
      'Twee punten houden het plan tegen. Het ene is een eigenaar: die vind je dezelfde dag.',
    ],
    'plan.interfaces': [
      'De koppelingen meeverhuizen',
      'Komt een applicatie in de plaats van een andere, dan verhuist elke koppeling op een dag. Het plan telt welke er nog geen hebben.',
      '{plan.interfaces}, op de pagina van het plan.',
      ['Zeg waarheen ze verhuist.', 'Kies een dag, of druk op {plan.giveTheRest}.'],
      'Aan het oude systeem hangen zes koppelingen. Vier verhuizen in maart, de laatste twee in mei.',
    ],
    'plan.replace': [
      'Een applicatie vervangen',
      'Zeg wat weggaat, wat komt, en van wanneer tot wanneer beide draaien. De app maakt het plan, met zijn mijlpalen.',
      '{field.replace}, bij de details van een applicatie.',
      ['Kies een nieuwe applicatie, of een die er al is.', 'Geef de twee dagen.', 'Druk op {replace.start}.'],
      'Het nieuwe rekeningvoorbeeld komt in april; tot juli draait het oude mee.',
    ],
    'roadmap.findings': [
      'Zien wat niet klopt',
      'De roadmap noemt wat zijn dagen tegenspreekt, zoals een applicatie die verdwijnt terwijl anderen die nog gebruiken.',
      '{frame.checks}, onderaan de pagina {common.roadmap}.',
      [],
      'Een platform gaat in juni weg, en een applicatie erop blijft tot december.',
    ],
    'plan.initiative': [
      'Een plan tonen in de scopes erboven',
      'Een initiatief staat ook op de roadmaps van de scopes erboven, tot aan de organisatie.',
      '{plan.initiativeTurnOn}, in het menu op de pagina van het plan.',
      [],
      'De directie ziet acht initiatieven, en niet alle zestig plannen.',
    ],
    'plan.shift': [
      'Alle dagen van een plan verschuiven',
      'Mijlpalen en datums schuiven samen op, zoveel dagen als je zegt.',
      '{roadmap.shift}, op de pagina van het plan.',
      [],
      'De leverancier is drie weken te laat. Het plan dus ook, in één stap.',
    ],
  },
  background: [
    {
      title: 'De stappen van een plan',
      text: `Een plan gaat van **{plan.draft}** naar **{plan.agreed}**, **{plan.running}** en **{plan.done}**. Elke stap vraagt iets meer:

- afgesproken is het met een eigenaar, dagen en geaccepteerde besluiten;
- lopen kan het zodra de eerste dag er is;
- klaar is het als alles wat het noemt is gekomen, verdwenen of verhuisd.

Het kan ook **{plan.abandoned}** zijn. Dan blijft het leesbaar, en de dagen die nog moesten komen, vervallen.`,
    },
  ],
}
