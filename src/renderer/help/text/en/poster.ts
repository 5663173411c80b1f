import type { ChapterText } from '../helpText.ts'

export const poster: ChapterText = {
  title: 'Make a poster of it',
  intro:
    'The poster is the same sheet, laid out for a wall. From far you see the areas and their colours, from near the names and what covers them.',
  picture: 'A poster, being read',
  sections: {
    'poster.read': [
      'Read the poster',
      'Move over the poster as over a map, and press a tile to read about it.',
      '{sheet.reading.poster}, in the bar of a sheet.',
      ['Press {sheet.poster.fullWindow} to leave nothing else on the screen.'],
      'In a meeting you show the whole poster, and then zoom in on the area that is discussed.',
      '{key:Shift+1} shows all of it',
    ],
    'poster.design': [
      'Lay out the poster',
      'Every block finds its place by itself. Where you want it otherwise, move it by hand or change its width.',
      '{sheet.poster.design}, in the bar of the poster.',
      [
        'Drag a block to its place, or its corner to make it larger.',
        'Press {sheet.poster.firstLayout} to let the app place everything again.',
      ],
      'The area that matters most gets the middle.',
      '{key:Space} lifts a block, the arrow keys move it',
    ],
    'poster.tray': [
      'Put applications and teams on it',
      'Beside the poster lie the applications, the teams and the scopes below. Drag one onto a capability to say that it supports it, answers for it or takes it over.',
      'The list beside the poster, while you lay it out.',
      [],
      'You drag “Contact team” onto every tile it answers for, and see which tiles are left.',
    ],
    'poster.paper': [
      'Print it, or save it as a file',
      'Choose the paper, and the app says from how far the names can be read.',
      '{sheet.poster.export}, in the menu at the end of the bar.',
      [
        'Choose the size of the paper and the colours.',
        'Press {sheet.poster.savePdf} or {sheet.poster.savePng}.',
      ],
      'On A1 the names can be read from across the table. For the corridor you take A0.',
    ],
    'poster.items': [
      'Add notes, pictures and icons',
      'A note explains what is not on the sheet. Pictures and icons are found from far.',
      '{sheet.poster.addNote} and {sheet.poster.addPicture}, under the poster while you lay it out.',
      ['For an icon, press the place in front of a step or a stakeholder.'],
      'A note at the foot says what the colours mean for next year.',
    ],
  },
}
