import type { ChapterText } from '../helpText.ts'

export const board: ChapterText = {
  title: 'Een landschap tekenen',
  intro:
    'Een landschap toont de applicaties van een scope, wie ze gebruikt, en wat ertussen loopt. Jij zet de kaarten neer; de app zoekt de weg voor de lijnen.',
  picture: 'Een bord, met de details van de gekozen kaart ernaast',
  worked: {
    title: 'je eerste drie kaarten',
    steps: [
      'Maak een landschap: druk op {frame.newView}, het plusje achter de tabbladen, en kies {org.newBoardLandscape}.',
      'Druk op {bar.add}, kies {kind.application}, typ **Facturering** en druk op {key:Enter}. Voeg zo ook **Klantportaal** en **Meterregister** toe.',
      'Wijs Meterregister aan, en sleep van de rand naar Facturering. Druk op de lijn op {edge.labelHint}, en typ wat eroverheen gaat: **meterstanden**.',
      'Druk op {bar.arrange} en kies {bar.tidy}.',
    ],
  },
  sections: {
    'board.add': [
      'Een kaart toevoegen',
      'Typ een naam, en de app kijkt of het element al bestaat. Ook wat een andere scope definieert, kun je hier tekenen zonder het nog eens op te schrijven.',
      '{bar.add}, links in de balk boven het bord.',
      [
        'Kies wat het is, zoals {kind.application}, en typ de naam. Met {key:Tab} kun je de soort nog veranderen.',
        'Kies wat gevonden is, of druk op {key:Enter} voor iets nieuws.',
        'Sleep de kaart naar zijn plek. Mensen, ingangen en systemen van buiten hebben eigen vakken aan de randen.',
      ],
      'Je voegt “Land register” toe, dat van de gemeente is, en sleept het naar {zone.externalSystems}.',
    ],
    'board.connect': [
      'Twee kaarten verbinden',
      'Een lijn zegt dat er iets van de ene naar de andere gaat: gegevens, een aanroep, een bestand, een telefoontje.',
      'Aan de rand van een kaart.',
      [
        'Wijs de kaart aan waar het begint.',
        'Sleep van de rand naar de andere kaart, en laat los.',
        'Druk op de lijn op {edge.labelHint}, en typ in een paar woorden wat eroverheen gaat.',
      ],
      'Van Reading collector naar Meter register: “readings”.',
    ],
    'board.tidy': [
      'Het bord opruimen',
      'De app zet alle kaarten en lijnen opnieuw neer, met korte lijnen die elkaar weinig kruisen. Het is één stap, die je ongedaan kunt maken.',
      '{bar.tidy}, onder {bar.arrange}.',
      [
        'Kies een richting en hoeveel ruimte er tussen de kaarten is.',
        'Zeg wat moet blijven staan, zoals domeingroepen of lijnen die met de hand zijn getekend.',
        'Druk op {bar.tidy}.',
      ],
      'Na een werksessie met veertig kaarten is het bord een kluwen. Ruim het eerst op, en verzet dan drie kaarten met de hand.',
    ],
    'board.group': [
      'Kaarten in een groep zetten',
      'Een domeingroep is een vak met een naam, om kaarten die bij elkaar horen.',
      'Het menu van de gekozen kaarten: {menu.groupIntoDomainGroup}.',
      [
        'Houd {key:Shift} ingedrukt en druk op elke kaart.',
        'Open met de rechtermuisknop het menu, en kies {menu.groupIntoDomainGroup}.',
        'Geef de groep een naam. Later kun je kaarten erin en eruit slepen.',
      ],
      'Photo reader en Reading collector komen samen in de groep “Reading”.',
    ],
    'board.inside': [
      'In een applicatie kijken',
      'Een applicatie kan een eigen weergave hebben met de containers: de schermen, diensten en opslag waaruit ze bestaat.',
      'Het menu van een applicatie: {menu.createContainer}, of {menu.openContainer} als er al containers zijn.',
      [
        'Voeg de containers toe, en verbind ze met elkaar.',
        'Sleep het eind van een lijn van buiten naar de container die antwoordt.',
      ],
      'In Meter register teken je het register zelf, het zoeken en de nachtelijke import.',
      '{key:Mod+ArrowDown} gaat naar binnen, {key:Mod+ArrowUp} weer naar buiten',
    ],
    'board.show': [
      'Kiezen wat de kaarten vertellen',
      'Beschrijvingen, statustekens, levensfase, woorden op lijnen: toon wat in dit gesprek telt, en laat de rest weg.',
      '{bar.show}, in de balk boven het bord.',
      [],
      'Voor de directie zet je de woorden op lijnen uit, en laat je de statustekens staan.',
    ],
    'board.colour': [
      'Het bord kleuren met een vraag',
      'Stel het hele bord één vraag: van wie is het, in welke levensfase is het, waar draait het op? De legenda onderaan zegt wat elke kleur betekent.',
      '{kit.colour}, in de balk boven het bord.',
      ['Kies een vraag.', 'Druk in de legenda op {kit.key.keep} als iedereen het bord zo moet zien.'],
      'Gekleurd op eigenaar springen de twee applicaties zonder eigenaar er meteen uit.',
    ],
    'board.day': [
      'Naar een andere dag kijken',
      'Het bord kan tonen hoe het er na een plan voor staat, of hoe het vroeger was. Je kijkt alleen: er verandert niets.',
      '{kit.day}, in de balk boven het bord.',
      [
        'Kies een van de dagen die hier tellen, of {kit.day.choose}.',
        'Druk in de balk op {frame.lookingToday} om terug te gaan, of op {frame.lookingKeep} om de weergave altijd die dag te laten tonen.',
      ],
      'Op 1 januari 2035 is de Meter bench weg, en loopt er nog een lijn naartoe.',
    ],
    'board.picture': [
      'Een afbeelding opslaan',
      'In plaats van een screenshot: het hele bord zoals het er staat, met een legenda en als je wilt een strook met titel, auteur en datum.',
      '{bar.export}, rechts in de balk boven het bord, of {chart.export} boven andere weergaven.',
      ['Kies wat er meegaat: lijnlabels, legenda, een lijst van alle lijnen.', 'Druk op {export.confirm}.'],
      'Voor de presentatie van morgen sla je het bord in lichte kleuren op, zonder woorden op de lijnen.',
      '{key:Mod+P}',
    ],
    'board.align': [
      'Kaarten uitlijnen',
      'Zet de randen of middens van een paar kaarten op één lijn, of geef ze gelijke afstand.',
      'Het menu van de gekozen kaarten: {menu.align} en {menu.distribute}.',
      [],
      'Vier kaarten staan bijna op één hoogte. Kies ze, en lijn hun bovenranden uit.',
    ],
    'board.copy': [
      'Kaarten kopiëren',
      'Kopieer kaarten met de lijnen ertussen, naar dit bord of naar een ander.',
      'Het menu van de gekozen kaarten.',
      [],
      'Je kopieert de groep “Reading” naar een nieuw bord voor het project.',
      '{key:Mod+C} kopieert, {key:Mod+V} plakt, {key:Mod+D} dupliceert',
    ],
    'board.find': [
      'Een kaart op dit bord vinden',
      'Het zoeken leest namen, categorieën, leveranciers en technologieën.',
      '{bar.find}, rechts in de balk boven het bord.',
      [],
      'Waar staat alles wat met Java is gemaakt? Typ “java”.',
    ],
    'board.remove': [
      'Een kaart weghalen, of verwijderen',
      'Haal een kaart van dit bord, en het element blijft in de scope en op andere borden. Of verwijder het overal, met zijn lijnen. De app vraagt wat je bedoelt.',
      'Het menu van een kaart: {menu.removeFromDiagram} of {menu.deleteFromModel}.',
      [],
      'Billing is belangrijk voor deze scope, maar niet op dit bord: haal de kaart weg.',
      '{key:Delete}',
    ],
    'board.route': [
      'Zelf de route van een lijn kiezen',
      'Lijnen vinden zelf hun weg om kaarten heen. Weet jij het beter, sleep dan een bocht; die lijn blijft dan zoals je hem tekende.',
      'Het menu van een lijn.',
      [
        'Kies de lijn en sleep een van de grepen.',
        'Kies {menu.resetRoute} om de app de weg weer te laten zoeken.',
      ],
      'Twee lijnen liggen zo dicht bij elkaar dat ze er één lijken. Sleep er een opzij.',
    ],
    'board.view': [
      'Een weergave hernoemen, dupliceren of verwijderen',
      'Een kopie kan de scope ook tonen zoals die er op een andere dag voor staat.',
      'Het pijltje op het tabblad van de weergave.',
      [],
      'Van “Metering today” maak je “Metering in 2035” met {menu.duplicateDiagramAsOf}.',
    ],
    'board.zoom': [
      'Zoomen en verschuiven',
      'Van ver lees je namen en kleuren, van dichtbij al het andere.',
      'De balk linksonder op het bord.',
      [],
      'Je bent je kaarten kwijt: {kit.dock.fit} toont het hele bord.',
      '{key:Shift+1} toont alles, {key:Shift+2} is de ware grootte',
    ],
  },
  background: [
    {
      title: 'De vakken van een landschap',
      text: `Een landschap heeft een midden, en vier banden eromheen.

- **{zone.actors}**: wie met de systemen werkt.
- **{zone.inputChannels}**: hoe ze binnenkomen, zoals een website of een telefoonlijn.
- **{zone.landscape}**: de applicaties zelf.
- **{zone.externalSystems}**: systemen van anderen.
- **{zone.management}**: waar alles op leunt, zoals aanmelden of reservekopieën.

Sleep de rand van een band om hem meer ruimte te geven.`,
    },
  ],
}
