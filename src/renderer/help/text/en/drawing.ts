import type { ChapterText } from '../helpText.ts'

export const drawing: ChapterText = {
  title: 'Draw freely',
  intro:
    'Some things fit on no board: a process, a floor plan, a sketch from a meeting. A drawing is free, and its shapes can still stand for elements of the scope.',
  picture: 'A drawing; two of its shapes stand for applications',
  sections: {
    'drawing.draw': [
      'Make a drawing',
      'The drawing editor has shapes, lines and text. Everybody who opens the scope can see the drawing; to change it, you need the desktop app.',
      '{frame.newView}, then {org.newBoardDrawing}, or {menu.createDrawing} in the menu of a card.',
      ['Press {drawing.edit}.', 'Draw.', 'Press {drawing.save}, then {drawing.done}.'],
      'You sketch how a truck goes through the yard.',
    ],
    'drawing.link': [
      'Let a shape stand for an element',
      'The shape takes the name of the element, and follows it when that changes. Whoever reads the drawing can open the element from there.',
      'In the editor: choose a shape, then {drawing.pointAt}.',
      [],
      'The box in the middle stands for Work planner. One press on it shows who owns that.',
    ],
    'drawing.export': [
      'Save or print a drawing',
      'Save it as a picture for a document, or print it.',
      '{drawing.export}, in the bar of the drawing.',
      [],
      'The yard plan hangs in the canteen.',
    ],
  },
}
