import type { ChapterText } from '../helpText.ts'

export const poster: ChapterText = {
  title: 'Er een poster van maken',
  intro:
    'De poster is hetzelfde blad, opgemaakt voor aan de muur. Van ver zie je de gebieden en hun kleuren, van dichtbij de namen en wat ze dekt.',
  picture: 'Een poster, om te lezen',
  sections: {
    'poster.read': [
      'De poster lezen',
      'Beweeg over de poster als over een landkaart, en druk op een tegel om erover te lezen.',
      '{sheet.reading.poster}, in de balk van een blad.',
      ['Druk op {sheet.poster.fullWindow} om niets anders op het scherm te zien.'],
      'In een overleg toon je de hele poster, en zoom je dan in op het gebied waar het over gaat.',
      '{key:Shift+1} toont hem helemaal',
    ],
    'poster.design': [
      'De poster opmaken',
      'Elk blok vindt vanzelf een plek. Wil je het anders, verplaats het dan met de hand of maak het breder.',
      '{sheet.poster.design}, in de balk van de poster.',
      [
        'Sleep een blok naar zijn plek, of sleep de hoek om het groter te maken.',
        'Druk op {sheet.poster.firstLayout} om de app alles opnieuw te laten plaatsen.',
      ],
      'Het gebied waar het om draait, komt in het midden.',
      '{key:Space} tilt een blok op, de pijltjestoetsen verplaatsen het',
    ],
    'poster.tray': [
      'Er applicaties en teams op zetten',
      'Naast de poster liggen de applicaties, de teams en de scopes eronder. Sleep er een op een capability om te zeggen wat die ondersteunt, wie ervoor instaat of wie het oppakt.',
      'De lijst naast de poster, terwijl je hem opmaakt.',
      [],
      'Je sleept “Contact team” op elke tegel waar het voor instaat, en ziet welke tegels overblijven.',
    ],
    'poster.paper': [
      'Afdrukken, of als bestand opslaan',
      'Kies het papier, en de app zegt van hoe ver de namen te lezen zijn.',
      '{sheet.poster.export}, in het menu aan het eind van de balk.',
      [
        'Kies het formaat van het papier en de kleuren.',
        'Druk op {sheet.poster.savePdf} of {sheet.poster.savePng}.',
      ],
      'Op A1 lees je de namen vanaf de overkant van de tafel. Wil je voor de gang printen, neem dan A0.',
    ],
    'poster.items': [
      'Notities, afbeeldingen en pictogrammen toevoegen',
      'Een notitie legt uit wat niet op het blad staat. Afbeeldingen en pictogrammen vind je al van ver.',
      '{sheet.poster.addNote} en {sheet.poster.addPicture}, onder de poster terwijl je hem opmaakt.',
      ['Voor een pictogram druk je op de plek voor een stap of een belanghebbende.'],
      'Een notitie onderaan zegt wat de kleuren voor volgend jaar betekenen.',
    ],
  },
}
