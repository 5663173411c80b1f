import type { ChapterText } from '../helpText.ts'

export const operating: ChapterText = {
  title: 'Agree who does what',
  intro:
    'The operating model says which kinds of unit there are, which roles they have, and who answers for what. It is kept once, for the whole organisation; the organisation chart follows it.',
  picture: 'Responsibilities against roles: one A in each row',
  sections: {
    'operating.structure': [
      'Say which kinds of unit there are',
      'A unit type, such as a division or a team, says which roles its units have and what they may sit in.',
      '{frame.operatingModel}, on the tab {operating.tabStructure}.',
      [
        'Press {operating.newUnitType} and name it.',
        'Say what its units may sit in.',
        'Give it roles with {operating.addSlot}, and say how many people each one needs.',
      ],
      'Every team has one lead, one product owner and at most two data stewards.',
    ],
    'operating.rolesList': [
      'Describe a role',
      'See where a role is held, to whom it reports, and in which responsibilities it has a part.',
      '{frame.operatingModel}, on the tab {operating.tabRoles}.',
      ['Press a role to read it at the side.', 'Say under {operating.reportsTo} to whom it reports.'],
      'A domain architect reports to the lead of the division.',
    ],
    'operating.raciTree': [
      'Say who answers for what',
      'Each responsibility has one role that is accountable. Others do the work, are asked before, or are told after.',
      '{frame.operatingModel}, on the tab {operating.tabRaci}.',
      [
        'Press {operating.newResponsibility} and name it.',
        'Choose a cell, and press the letter of the part that the role has.',
        'See which rows still need one A.',
      ],
      'Swapping a meter: the planner is accountable, the fitter does it, the clerk is told.',
      'R, A, C, I; / for A and R at once; – clears; M says how sure it is, S where it was read',
    ],
    'operating.raciArrange': [
      'Put the matrix in order',
      'Put groups, responsibilities and roles in the order in which people read them. {operating.export}, beside it, saves the matrix as a CSV file for Excel.',
      '{operating.arrange}, over the matrix.',
      [],
      'The responsibilities of a meter stand in the order of its life.',
    ],
    'operating.exceptions': [
      'See exceptions to what the roles say',
      'Unit types, units and people can depart from the line of a role. The list says who does, and what would hold otherwise.',
      '{frame.operatingModel}, on the tab {operating.tabExceptions}.',
      [],
      'Four unit types say the same exception. Change the role, and all four go.',
    ],
    'operating.libraries': [
      'Bring in from a library',
      'A library is a ready-made set of unit types, roles and responsibilities, as many organisations use them. What comes in is yours to change; {operating.compare} shows what differs from the library since.',
      '{frame.operatingModel}, on the tab {operating.tabLibraries}: {operating.fromLibrary}.',
      [
        'Choose a library and look at its structure.',
        'Tick what you need. What belongs to it comes along.',
        'See what is new and what you have already, and bring it in. One undo takes it all back.',
      ],
      'You take the roles of a product team, and rename two of them.',
    ],
    'operating.owners': [
      'Say which role owns applications and domains',
      'Then the app knows which person answers for an application: whoever holds that role in the unit that owns it.',
      'Over the list of roles, on the tab {operating.tabRoles}.',
      [],
      'Applications are owned by the product owner. When she leaves, her successor owns them at once.',
    ],
  },
  background: [
    {
      title: 'R, A, C and I',
      text: `| Letter | Means | How many |
| --- | --- | --- |
| **R**, {operating.raci.R} | does the work | as many as it takes |
| **A**, {operating.raci.A} | answers for it | one for each row |
| **C**, {operating.raci.C} | is asked before | as few as possible |
| **I**, {operating.raci.I} | is told after | whoever needs it |`,
    },
  ],
}
