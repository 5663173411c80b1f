import type { ChapterText } from '../helpText.ts'

export const documents: ChapterText = {
  title: 'Documentatie schrijven',
  intro:
    'Elk element kan een pagina met tekst hebben, met afbeeldingen, tabellen en weergaven die vanzelf bijblijven. Besluiten, plannen en principes schrijf je op dezelfde manier.',
  sections: {
    'record.open': [
      'Over een element lezen',
      'De pagina van een element toont de tekst met de feiten ernaast, en leidt verder naar de andere elementen van de scope.',
      '{common.documentation}, in de tweede balk.',
      ['Kies een element in de lijst, of typ een deel van de naam.'],
      'Een nieuwe collega leest waar het Meter register voor is, voor ze het vraagt.',
      '{key:Enter}, met een kaart gekozen op een bord',
    ],
    'documents.write': [
      'Een tekst schrijven',
      'Typ zoals in een brief. De knoppen boven de tekst maken koppen, lijsten en tabellen; wie Markdown kent, kan het typen.',
      '{doc.writeText}, op de pagina van het element, of {kit.record.edit} als er al een tekst is.',
      [
        'Begin als je wilt met het sjabloon: dat stelt de vragen die lezers hebben.',
        'Kijk met {kit.focused.preview} hoe het zich leest.',
        'Druk op {kit.focused.save}.',
      ],
      'Twee zinnen over waar het voor is, en één over wie je belt als het stilstaat.',
    ],
    'documents.refer': [
      'Naar iets anders verwijzen',
      'Een link naar een element, een besluit of een principe volgt het: verandert de naam, dan verandert je tekst mee. Een weergave in een tekst wordt altijd getekend zoals ze er nu uitziet.',
      'In de tekst: typ / of [[ en kies.',
      [],
      'In een plan typ je [[ en “meter”, en kies je Meter register.',
    ],
    'editor.pictures': [
      'Een afbeelding in een tekst zetten',
      'Afbeeldingen worden bij de scope bewaard, zodat elke tekst erin ze kan tonen.',
      'In de tekst: {doc.insertPictureMenu}.',
      [
        'Plak de afbeelding, sleep die in de tekst, of kies een bestand.',
        'Zeg wat erop staat, voor wie het niet kan zien.',
      ],
      'Een foto van de meter laat meteen zien welk getal je moet typen.',
    ],
    'documents.case': [
      'Een businesscase uitrekenen',
      'Schrijf kosten en baten in een tabel met een kolom per jaar. De tekst rekent de sommen, de terugverdientijd en het rendement uit.',
      'In de tekst: {doc.insertBusinessCase}.',
      [],
      'Het plan voor meterstanden per uur verdient zich in het derde jaar terug.',
    ],
    'documents.diagrams': [
      'Een diagram in een tekst tonen',
      'Een blok Mermaid-code, of een proces dat een modelleertool als BPMN heeft opgeslagen, wordt in de tekst getekend.',
      'In de tekst, als codeblok.',
      [],
      'De stappen van een meterwissel komen uit de procestool, en staan hier als plaatje.',
    ],
  },
}
