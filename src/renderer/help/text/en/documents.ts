import type { ChapterText } from '../helpText.ts'

export const documents: ChapterText = {
  title: 'Write documentation',
  intro:
    'Every element can have a page of text, with pictures, tables and views that stay up to date. Decisions, plans and principles are written in the same way.',
  sections: {
    'record.open': [
      'Read about an element',
      'The page of an element shows its text with the facts beside it, and leads on to the other elements of the scope.',
      '{common.documentation}, in the second bar.',
      ['Choose an element in the list, or type a part of its name.'],
      'A new colleague reads what the meter register is for before she asks.',
      '{key:Enter}, with a card chosen on a board',
    ],
    'documents.write': [
      'Write a text',
      'Type as you would in a letter. The buttons over the text make headings, lists and tables; those who know Markdown can type it.',
      '{doc.writeText}, on the page of the element, or {kit.record.edit} once it has a text.',
      [
        'Begin with the template, if you like: it asks the questions that readers have.',
        'See how it will read with {kit.focused.preview}.',
        'Press {kit.focused.save}.',
      ],
      'Two sentences about what it is for, and one about who to call when it fails.',
    ],
    'documents.refer': [
      'Refer to something else',
      'A link to an element, a decision or a principle follows it: when its name changes, so does your text. A view that you put into a text is always drawn as it stands now.',
      'In the text: type / or [[ and choose.',
      [],
      'In a plan you type [[ and “meter”, and choose Meter register.',
    ],
    'editor.pictures': [
      'Put a picture into a text',
      'Pictures are kept with the scope, so that every text in it can show them.',
      'In the text: {doc.insertPictureMenu}.',
      [
        'Paste the picture, drag it into the text, or choose a file.',
        'Say what it shows, for those who cannot see it.',
      ],
      'A photo of the meter shows at once which number to type.',
    ],
    'documents.case': [
      'Work out a business case',
      'Write costs and benefits in a table with a column for each year. The text works out the sums, the payback and the return.',
      'In the text: {doc.insertBusinessCase}.',
      [],
      'The plan for hourly readings pays itself back in the third year.',
    ],
    'documents.diagrams': [
      'Show a diagram in a text',
      'A block of Mermaid code, or a process saved by a modelling tool as BPMN, is drawn in the text.',
      'In the text, as a block of code.',
      [],
      'The steps of a meter swap come from the process tool, and read as a picture here.',
    ],
  },
}
