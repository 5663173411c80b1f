import type { ChapterText } from '../helpText.ts'

export const frame: ChapterText = {
  title: 'Vind je weg',
  intro:
    'Een organisatie is een boom van scopes: domeinen, programma’s, teams. Elke scope heeft een startpagina, eigen weergaven, en de besluiten, observaties en plannen die erbij horen. De twee balken bovenaan zijn overal hetzelfde.',
  picture: 'De startpagina van een scope, tussen de boom en de balken',
  worked: {
    title: 'van de organisatie naar één applicatie',
    steps: [
      'Druk op {key:Mod+K} en typ “meter”.',
      'Kies de applicatie **Meter register**. Het bord waarop ze staat gaat open, en de kaart is gekozen.',
      'Lees ernaast wat ervan bekend is. Druk dan in de balk bovenaan op de naam van de scope om te zien wat daar nog meer staat.',
      'Druk op {shell.back} om terug te gaan naar waar je was.',
    ],
  },
  sections: {
    'home.read': [
      'De startpagina van een scope lezen',
      'Een startpagina zegt wat dit deel van de organisatie is, welke eenheid ervoor zorgt, wat aandacht vraagt en wat hier bewaard wordt. Elke regel is een weg naar binnen.',
      '{frame.home}, het eerste tabblad in de tweede balk.',
      [],
      'De startpagina van Metering laat zien dat er één bevinding moet worden opgelost. Druk erop, en je ziet welke het is en wat je kunt doen.',
    ],
    'frame.find': [
      'Alles vinden',
      'Eén zoekveld vindt scopes, applicaties, mensen, besluiten, teksten en opdrachten, in elke scope die je mag lezen.',
      '{frame.find}, midden in de eerste balk.',
      [
        'Typ een naam, een nummer of een woord uit een tekst.',
        'Loop met de pijltjestoetsen langs wat er gevonden is; wat gekozen is, zie je naast de lijst.',
        'Druk op {key:Enter} om erheen te gaan.',
      ],
      'Je weet nog dat er iets over meterstanden besloten is, maar niet waar. “readings” vindt het.',
      '{key:Mod+K}',
    ],
    'frame.tree': [
      'De scopeboom gebruiken',
      'De boom laat zien hoe de scopes in elkaar liggen, en hoeveel elke scope bevat. Daaronder staan de pagina’s van de hele organisatie.',
      'Links. {frame.treeToggle} in de eerste balk toont en verbergt hem.',
      [
        'Druk op een scope om naar zijn startpagina te gaan.',
        'Kies {org.treeWithWork} om scopes weg te laten waarin niets staat.',
        'Wijs een scope aan en druk op de puntjes voor alles wat je ermee kunt doen.',
      ],
      'Je zoekt het team dat over de facturen gaat: typ “bill” in {frame.findScope}.',
      '{key:Mod+\\}',
    ],
    'frame.places': [
      'Naar besluiten, observaties en plannen',
      'Wat een scope naast zijn weergaven bewaart, heeft een eigen plek. Die plekken staan rechts in de tweede balk, in elke scope in dezelfde volgorde.',
      '{common.documentation}, {common.decisions}, {common.observations} en {common.roadmap}, en de rest onder {frame.more}.',
      [],
      'Je kijkt naar het bord van Billing en drukt op {common.decisions} om te zien wat daar besloten is.',
    ],
    'scope.new': [
      'Een scope maken',
      'Maak een scope voor elk deel dat eigen werk heeft: een domein, een programma, een team. Een naam is genoeg.',
      '{picker.newScope}, op de startpagina van de scope waarin hij komt te liggen.',
      [
        'Typ de naam.',
        'Zeg waaronder hij ligt en, als je het weet, van welk type hij is en welke eenheid hem ondersteunt.',
        'Vink {picker.withBoard} aan als je meteen wilt tekenen.',
      ],
      'Onder Customers maak je een scope voor elk van de vier teams.',
    ],
    'frame.newView': [
      'Een weergave maken',
      'Een weergave toont de scope van één kant. Sommige teken je zelf, andere tekent de app uit wat de scope bevat, en die blijven vanzelf bij.',
      '{frame.newView}: het plusje achter de tabbladen van de weergaven.',
      [
        'Kies wat je wilt zien: een landschap van applicaties, een blad met capabilities, een organogram, een technologielandschap, een kaart of een tekening.',
        'Geef de weergave een naam.',
      ],
      'Voor een overleg over verouderde systemen maak je een technologielandschap. Het is al gevuld als het opengaat.',
    ],
    'scope.settings': [
      'Veranderen wat een scope over zichzelf zegt',
      'Naam, beschrijving, type, links en de plek in de boom. Elk veld wordt bewaard zodra je het verlaat, en je kunt het ongedaan maken.',
      '{frame.more}, en dan {settings.title}.',
      [],
      'Het team heeft een nieuwe naam. Verander hem hier, en hij staat goed in de boom, op de startpagina en op afbeeldingen.',
    ],
    'frame.activity': [
      'Zien wat er gedaan is',
      'Een lijst van de laatste stappen, met wie ze zette: jij, een collega of een agent.',
      '{shell.activity}, in de eerste balk.',
      ['Druk op een regel om naar de wijziging te gaan.'],
      'Terug van de lunch zie je dat een collega twee kaarten heeft verplaatst en een besluit heeft geaccepteerd.',
    ],
    'frame.undo': [
      'Een stap terugnemen',
      'Alles wat je aan een scope doet, is een stap die je ongedaan kunt maken, ook een grote. Een wijziging die ook andere scopes raakte, zegt waarom dat hier niet kan.',
      '{menu.undo} en {menu.redo}, in de eerste balk.',
      [],
      'Het opgeruimde bord is er niet beter op geworden. Eén druk, en elke kaart staat weer op zijn plek.',
      '{key:Mod+Z} maakt ongedaan, {key:Mod+Shift+Z} doet het opnieuw',
    ],
    'frame.shortcutsSheet': [
      'Alle toetsen zien',
      'Een overzicht noemt de sneltoetsen die overal werken, en die van een bord.',
      '{menu.shortcuts}, in het menu {frame.help}.',
      [],
      'Je groepeert de hele dag kaarten, en zoekt op of daar een toets voor is.',
      '{key:?}',
    ],
    'prefs.page': [
      'De app naar je hand zetten',
      'Taal, licht of donker, tekstgrootte, hoe dicht rijen op elkaar staan, en wat borden tonen. Deze keuzes zijn alleen van jou en gelden meteen.',
      '{menu.preferences}, in het menu {menu.file}, op een Mac in het menu van de app. In een browser staat dat menu aan het eind van de eerste balk.',
      [],
      'Je deelt je scherm in een lichte zaal: kies {menu.themeLight} en een grotere tekst.',
      '{key:Mod+,}',
    ],
    'frame.back': [
      'Terug naar waar je was',
      'De app onthoudt waar je bent geweest, en wat daar gekozen was.',
      '{shell.back} en {shell.forward}, aan het begin van de eerste balk.',
      [],
      'Vanaf een bord volgde je een link naar een besluit. {shell.back} brengt je weer naar het bord.',
      '{key:Cmd+[|Alt+Left} en {key:Cmd+]|Alt+Right}, in de desktop-app',
    ],
    'frame.help': [
      'De help op de juiste bladzijde openen',
      'De help opent bij de tekst over het scherm waar je bent. Een vraagteken op een paneel opent wat er over dat paneel staat.',
      'Het vraagteken in de eerste balk: {frame.helpHere}.',
      [],
      'Je ziet voor het eerst een roadmap. Druk op het vraagteken, en lees wat de balken betekenen.',
      '{key:F1}',
    ],
    'frame.textSize': [
      'De tekst groter of kleiner maken',
      'Balken, panelen, lijsten en pagina’s volgen de lettergrootte die je kiest. Een bord houdt zijn eigen letter: zoom in om het te lezen.',
      'De twee letters A in de eerste balk.',
      [],
      'Op een beamer kies je 125%.',
    ],
    'frame.share': [
      'Iemand een link naar deze plek sturen',
      'Wie hetzelfde werk mag openen, komt precies uit waar jij nu kijkt.',
      '{menu.shareLink}, in het menu {menu.file}. In een browser staat dat menu aan het eind van de eerste balk.',
      [],
      'Je vraagt een collega om naar één besluit te kijken, en stuurt haar de link in plaats van een uitleg.',
    ],
    'scope.move': [
      'Een scope verplaatsen',
      'Een scope kan naar een andere plek in de boom, met alles wat erin en eronder ligt. Links naar het oude adres werken dan niet meer.',
      '{org.rowMove}, in het menu van de scope in de boom.',
      ['Kies de scope waaronder hij komt te liggen.'],
      'Een team gaat van Customers naar Field service, en neemt zijn borden en plannen mee.',
    ],
    'scope.remove': [
      'Een scope verwijderen',
      'Hij verdwijnt met alles erin en met elke scope eronder. Sla eerst een kopie op als je twijfelt.',
      '{org.rowDelete}, in het menu van de scope in de boom.',
      [],
      'De scope waarin je dingen uitprobeerde, is niet meer nodig.',
    ],
    'scope.servedBy': [
      'Zeggen welke eenheid voor een scope zorgt',
      'Dan noemt de startpagina wie de eigenaar is, en kunnen de controles melden dat er niemand is.',
      '{org.servedBy}, op de startpagina van de scope.',
      ['Druk op {org.servedByAdd}.', 'Kies een eenheid.'],
      'Het Metering team ondersteunt Metering, dus de leider van dat team is de eigenaar van dat domein.',
    ],
  },
  background: [
    {
      title: 'Scopes, en wat ze delen',
      text: `Elke scope bewaart zijn eigen records. Toch hoeft niets twee keer te worden opgeschreven:

- Een applicatie, een eenheid of een functie is **in één scope gedefinieerd**. Andere scopes kunnen haar ook tekenen, en volgen dan die definitie: een nieuwe naam staat overal.
- Besluiten en principes van een scope **gelden ook voor de scopes eronder**.
- Plannen van een scope staan ook in de scopes erboven, zodra ze een initiatief zijn.

De pagina’s onder {frame.acrossOrganisation} lezen alle scopes tegelijk.`,
    },
  ],
}
