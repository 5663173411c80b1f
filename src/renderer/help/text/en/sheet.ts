import type { ChapterText } from '../helpText.ts'

export const sheet: ChapterText = {
  title: 'Write down what you do',
  intro:
    'A sheet shows everything that a scope has to be able to do, whoever does it and with whatever tools. Write it as names, look at what covers it, or read it as a poster.',
  picture: 'A sheet: the journey on top, the areas under it',
  worked: {
    title: 'from an empty sheet to twelve capabilities',
    steps: [
      'Make a sheet with {frame.newView}, and choose {sheet.reading.names}.',
      'Name an area: **Serve customers**. Press {key:Enter} and name the first capability: **Answer calls**.',
      'Go on typing. {key:Enter} begins the next one, {key:Tab} one that lies inside the last.',
      'Choose {sheet.reading.coverage} to see what nobody has covered yet.',
    ],
  },
  sections: {
    'sheet.names': [
      'Name and arrange capabilities',
      'Write down what you do as fast as you can type. An area holds groupings, and these hold capabilities.',
      '{sheet.reading.names}, in the bar of a sheet.',
      [
        'Press the plus at an area, and type a name.',
        'Press {key:Enter} for the next one, or {key:Tab} for one inside it.',
        'Drag a row to another place.',
      ],
      'In “Measure use” you write: keep the meters, take readings, find mistakes.',
      '{key:F2} renames, {key:Escape} stops',
    ],
    'sheet.select': [
      'Say who does it, and with what',
      'For each capability you can say which applications support it, and which unit answers for it. With a unit alone, people do it by hand. Under {sheet.ratings} you say how much it matters, and how well you are at it.',
      'The panel at the side, with a capability chosen.',
      [],
      '“Answer calls” is supported by Contact desk, and the Contact team answers for it.',
    ],
    'sheet.colour': [
      'Colour the sheet by a question',
      'See what covers each capability, who answers for it, or how well you are at it. The key counts along.',
      '{kit.colour}, in the bar of a sheet.',
      [],
      'Red is what nothing covers. It turns out to be one whole area.',
    ],
    'sheet.journey': [
      'Draw the journey of a customer',
      'Over the areas a sheet can show a journey: the phases and steps that somebody goes through, with a lane for each who takes part.',
      '{sheet.newJourney}, over the names of a sheet. Where there is one, {sheet.journey} in the bar unfolds it.',
      ['Name the phases.', 'Add a step in a phase, and say who takes it.'],
      'Move in, get water, see your use, pay the bill.',
    ],
    'sheet.domains': [
      'Hand a function to a domain',
      'A scope can hand what it has to do to a scope below, which then takes it up on a sheet of its own.',
      '{sheet.handedTo}, in the panel at the side.',
      [],
      'The organisation hands “Keep the meters” to Metering. There it is marked as taken up.',
    ],
    'map.open': [
      'Find gaps and overlaps',
      'A map of functions sets what you do against your applications. Empty rows are gaps, and rows with many marks are overlaps.',
      '{sheet.reading.coverage}, in the bar of a sheet, or a view of the type {org.newBoardMap}.',
      [
        'Choose which functions you want to see: all of them, the gaps or the overlaps.',
        'Choose a cell, and press {key:Space} to say that the application supports the function. The same key takes it back.',
      ],
      'Three applications send letters. Does each of them have to?',
    ],
    'sheet.find': [
      'Find a name on the sheet',
      'Type a part of a name, and walk through what is found.',
      '{sheet.findWord}, in the bar of a sheet.',
      [],
      'The poster has ninety tiles, and you look for “invoice”.',
    ],
    'sheet.stakeholders': [
      'Show for whom you do it',
      'Stakeholders are those whom you serve or answer to: customers, authorities, partners. They stand in groups beside the areas.',
      '{sheet.stakeholders}, in the bar over the names.',
      ['Add a group, and in it the stakeholders.'],
      'Households, eleven councils and the inspectorate.',
    ],
    'sheet.settings': [
      'Set up a sheet',
      'Choose which areas and lanes a sheet draws, in which order, and whether it shows the stakeholders.',
      '{sheet.settings}, in the menu at the end of the bar.',
      [],
      'For one division you make a sheet with only its two areas.',
    ],
  },
  background: [
    {
      title: 'Areas, groupings, capabilities and steps',
      text: `- An **area** is a large part of what you do.
- A **grouping** holds capabilities that belong together.
- A **capability** is something that you can do. It says nothing of who does it, or with what, so it stays true when the organisation changes.
- A **step** stands in a journey, and tells in which order somebody meets you.`,
    },
  ],
}
