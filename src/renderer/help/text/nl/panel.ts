import type { ChapterText } from '../helpText.ts'

export const panel: ChapterText = {
  title: 'Details lezen en wijzigen',
  intro:
    'Wat je op een bord kiest, toont zijn details aan de zijkant: een kaart, een lijn, een groep, of een paar tegelijk. Is er niets gekozen, dan vertelt het paneel over de weergave zelf.',
  picture: 'De details van een applicatie',
  sections: {
    'panel.edit': [
      'Wijzigen wat van een element bekend is',
      'Druk op een waarde om die te wijzigen. Je wijziging wordt bewaard zodra je het veld verlaat. Wat nog leeg is, wacht achter de plus onder de andere gegevens.',
      'Het paneel aan de zijkant, op het tabblad {inspector.properties}.',
      [],
      'Je hoort dat het Meter register in Java is gebouwd: druk op {register.colTechnology} en typ het.',
    ],
    'panel.dates': [
      'Zeggen wanneer iets komt en gaat',
      'Geef een applicatie een levensfase, en de dagen waarop ze in gebruik gaat en verdwijnt. Borden, de roadmap en de controles houden er rekening mee.',
      '{field.lifecycle}, in het paneel aan de zijkant.',
      [],
      'De Meter bench verdwijnt eind 2034. Op borden die een latere dag tonen, staat ze niet meer.',
    ],
    'panel.owner': [
      'Zeggen van wie een applicatie is',
      'Een applicatie is van één eenheid. Een naam in woorden telt ook, maar dan vindt niemand de applicatie vanuit de eenheid.',
      '{field.owner}, in het paneel aan de zijkant.',
      ['Druk op het veld en typ de naam van een eenheid.', 'Kies de eenheid uit de lijst.'],
      'Het Meter register is van het Metering team, dus de product owner daarvan staat ervoor in.',
    ],
    'panel.aspects': [
      'Beoordelen hoe goed er voor een applicatie wordt gezorgd',
      'Aspecten zoals beveiliging, continuïteit en ondersteuning krijgen elk een teken: {aspect.managed}, {aspect.partial} of {aspect.atRisk}. De tekens staan op de kaart, zodat een bord meteen laat zien waar zorg ontbreekt.',
      '{section.operationalAspects}, in het paneel aan de zijkant.',
      [
        'Druk op een aspect en kies hoe het ervoor staat. Zeg er in een paar woorden bij waarom.',
        'Kies onder {menu.diagramSettings}, in het menu van de weergave, welke aspecten op de kaarten staan.',
      ],
      'De ondersteuning van het Meter register is in gevaar: maar twee mensen kennen het.',
    ],
    'panel.line': [
      'Een lijn beschrijven',
      'Zeg wat er over een lijn gaat, in welke richting, en met welke techniek. Je kunt ook zeggen van wanneer tot wanneer hij er is.',
      'Het paneel aan de zijkant, met een lijn gekozen.',
      [],
      'Van Meter register naar Billing: “readings to bill”, elke nacht, als bestand.',
    ],
    'panel.group': [
      'Een domeingroep instellen',
      'Wijzig de naam en de kleur van een groep, zie wat erin staat, of ruim alleen deze groep op.',
      'Het paneel aan de zijkant, met een groep gekozen: druk op het bord op de naam.',
      [],
      'De groep “Use” krijgt een eigen kleur, zodat mensen die op elk bord herkennen.',
    ],
    'panel.multi': [
      'Een paar elementen tegelijk wijzigen',
      'Wat je in het paneel wijzigt, verandert dan voor alles wat gekozen is, in één stap.',
      'Het paneel aan de zijkant, met een paar kaarten gekozen.',
      ['Houd {key:Shift} ingedrukt en druk op de kaarten.', 'Wijzig een waarde in het paneel.'],
      'Zes applicaties krijgen in één keer dezelfde eigenaar.',
    ],
    'panel.thisView': [
      'Zien wat op een weergave staat',
      'Is er niets gekozen, dan telt het paneel wat op de weergave staat, en noemt het de plannen en records die ermee te maken hebben.',
      'Het paneel aan de zijkant: druk op een lege plek op het bord.',
      [],
      'Je ziet dat twee plannen iets op dit bord veranderen, en opent het eerste.',
    ],
    'panel.comments': [
      'Erover praten',
      'Een opmerking hoort bij een record en verandert er nooit iets aan. Anderen kunnen erop antwoorden.',
      '{comments.title}, in het paneel aan de zijkant en op de meeste pagina’s.',
      ['Schrijf je opmerking.', 'Druk op {comments.send}.'],
      '“Klopt dit nog na de verhuizing?” De eigenaar leest het waar het hoort, en antwoordt.',
    ],
    'panel.elsewhere': [
      'Als een andere scope de details bewaart',
      'Een scope kan tekenen wat een andere scope definieert. Naam en details volgen dan die scope, en worden daar gewijzigd.',
      'Bovenaan in het paneel, dat de scope noemt.',
      ['Druk op de naam van de scope om erheen te gaan.'],
      'Billing staat op het bord van Metering. Wie de eigenaar wil wijzigen, doet dat in Billing.',
    ],
    'panel.appearance': [
      'Wijzigen hoe het eruitziet',
      'Kies een logo, een kleur of een vorm. Bij een lijn: hoe hij buigt, en welke pijlpunten hij heeft.',
      '{tab.appearance}, in het paneel aan de zijkant.',
      [],
      'Met het logo van de leverancier vind je een kaart snel terug.',
    ],
    'panel.kind': [
      'De soort van een element wijzigen',
      'Een applicatie kan een platform blijken te zijn. De naam, de lijnen en de plek blijven.',
      '{menu.changeKind}, in het menu van een kaart.',
      [],
      '“Message exchange” was als applicatie getekend, maar anderen bouwen erop: maak er een platformdienst van.',
    ],
  },
}
