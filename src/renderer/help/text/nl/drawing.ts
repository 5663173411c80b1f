import type { ChapterText } from '../helpText.ts'

export const drawing: ChapterText = {
  title: 'Vrij tekenen',
  intro:
    'Sommige dingen passen op geen bord: een proces, een plattegrond, een schets uit een overleg. Een tekening is vrij, en de vormen kunnen toch voor elementen van de scope staan.',
  picture: 'Een tekening; twee vormen staan voor applicaties',
  sections: {
    'drawing.draw': [
      'Een tekening maken',
      'De tekeneditor heeft vormen, lijnen en tekst. Iedereen die de scope opent, kan de tekening zien; om die te wijzigen heb je de desktop-app nodig.',
      '{frame.newView}, en dan {org.newBoardDrawing}, of {menu.createDrawing} in het menu van een kaart.',
      ['Druk op {drawing.edit}.', 'Teken.', 'Druk op {drawing.save}, en dan op {drawing.done}.'],
      'Je schetst hoe een vrachtwagen over het terrein rijdt.',
    ],
    'drawing.link': [
      'Een vorm aan een element koppelen',
      'De vorm neemt de naam van het element over, en volgt die als hij verandert. Wie de tekening leest, kan het element van daaruit openen.',
      'In de editor: kies een vorm, en dan {drawing.pointAt}.',
      [],
      'Het vak in het midden staat voor Work planner. Eén druk erop zegt van wie dat is.',
    ],
    'drawing.export': [
      'Een tekening opslaan of afdrukken',
      'Sla de tekening op als afbeelding voor een document, of druk die af.',
      '{drawing.export}, in de balk van de tekening.',
      [],
      'De plattegrond van het terrein hangt in de kantine.',
    ],
  },
}
