import type { ChapterText } from '../helpText.ts'

export const chart: ChapterText = {
  title: 'Units, and who works where',
  intro:
    'The organisation chart shows the units, who holds which role in them, and to whom they report. It is laid out by the app from what the units say.',
  picture: 'An organisation chart, with two roles that are vacant',
  sections: {
    'chart.read': [
      'Read the chart',
      'Each box is a unit with its type, its name and its roles. A role that nobody holds is marked as vacant.',
      'A view of the type {org.newBoardChart}.',
      [
        'Choose at the start of the bar how many levels you see, and under {chart.peopleOn} which roles.',
        'Press a unit, and {chart.focusHere} under it, to see only its branch.',
        'Press the counts at the bottom to read what asks for attention.',
      ],
      'With two levels you see the divisions and their teams, and nothing else.',
    ],
    'chart.newUnit': [
      'Add a unit',
      'A unit has a type, which says which roles it has and what it may sit in.',
      '{chart.addShort}, in the bar of the chart, or {chart.addInsideShort} under the unit that it is to sit in.',
      ['Choose its type and give it a name.', 'Say which scopes it serves.', 'Press {chart.addCreate}.'],
      'A third district gets a team of its own, with the same roles as the other two.',
    ],
    'chart.assign': [
      'Give somebody a role',
      'Say who holds a role, from when, and for how much of their time.',
      'Press a vacant role on the chart, or {unit.assign} in the details of a unit.',
      [
        'Find the person.',
        'Give the first day, if it is not today.',
        'Press {assign.save}.',
        'To change it later, press the person on the chart: {chart.assignmentCorrect}, or {chart.assignmentEndAsk}.',
      ],
      'From March on, Ada is product owner for half of her time.',
    ],
    'chart.move': [
      'Move a unit',
      'Its people, roles and applications go along. Before anything changes, the app says what it does to reporting lines. A reorganisation on a later day goes into a plan, under {plan.units}.',
      'Drag the unit onto another one, or press it, and {unitMove.open} under it.',
      ['Choose the new place.', 'Read what changes.', 'Press {unitMove.move}.'],
      'District north moves from Network to Field service. Its lead then reports to somebody else.',
    ],
    'chart.lines': [
      'Follow the reporting lines',
      'Without further words, everybody reports to whoever manages the unit. Roles, units and people can have a line of their own.',
      'The menu {chart.linesOn}, in the bar of the chart.',
      [
        'Press a person to see to whom she reports, and who reports to her.',
        'Press {holder.override} at the side if she reports to somebody else than her role says.',
      ],
      'The deputy reports to the director, and everybody else in the team to its lead.',
    ],
    'chart.exceptions': [
      'See what departs from the rule',
      'A unit can have a line or a role that its type does not know. That is allowed, and the chart lists it.',
      'The menu {chart.linesOn}, in the bar of the chart: {chart.linesExceptions}. The list then stands beside the chart.',
      [],
      'One team reports to a programme instead of its division. If four of them do, the type may be wrong.',
    ],
    'chart.interacts': [
      'Say how two units work together',
      'They work on one thing together, one helps the other, or one uses what the other offers.',
      '{interacts.title}, in the details of a unit: {interacts.add}.',
      [],
      'The platform team offers a service. The other teams use it without a meeting.',
    ],
    'conway.verdict': [
      'Do the right people talk?',
      'Units whose applications exchange data should also talk with each other. The Conway map sets the two side by side, and shows where only one of them is there.',
      'A view of the type {org.newBoardConway}.',
      [
        'Begin with the list {conway.toLookAt} beside the map.',
        'Give each application an owner: without one, the map cannot say who should talk.',
      ],
      'Billing gets data from Metering every night, but the two teams have never said how they work together.',
    ],
    'conway.pair': [
      'Look at two units',
      'For two units you see what runs between their applications, and what they say of working together.',
      'On the Conway map: press the cell or the line between them, or their names in the list beside it.',
      [
        'Read why it asks for attention.',
        'Press {conway.sayHow} to declare how they work together, or {conway.fine} if nothing has to change.',
      ],
      'Three interfaces run between two teams. You declare that one offers a service to the other.',
    ],
    'conway.grid': [
      'Read the map as a grid',
      'Every two units share a cell, which says how they stand to each other.',
      '{conway.grid}, in the bar of the Conway map.',
      ['Choose under {conway.byOwner} how units are put together, such as by division.'],
      'One team has a mark in nearly every cell: it has to talk with everybody.',
    ],
    'conway.lines': [
      'Read the map as lines',
      'The lines between applications, drawn between the units that own them. Where nobody has said how they work together, the line is dashed.',
      '{conway.lines}, in the bar of the Conway map.',
      ['Choose over the lines which of them you see: {conway.showAll}, or {conway.showUnsaid}.'],
      'Each dashed line is a conversation to have.',
    ],
    'chart.find': [
      'Find a unit, a person or yourself',
      'The chart moves to whoever you look for, and unfolds what is in the way.',
      '{chart.findShort}, over the list of units beside the chart. {chart.me} shows where you are.',
      [],
      'A new colleague presses {chart.me}, and sees to whom he reports.',
    ],
    'chart.order': [
      'Put units in order',
      'Units of one type stand side by side in the order that you give them.',
      '{chart.moveUp} and {chart.moveDown}, under the list of units beside the chart.',
      [],
      'The districts stand from north to south.',
    ],
    'chart.remove': [
      'End or delete a unit',
      'A unit that was really there is better ended on a day: its history stays. Delete it only when it was made by mistake.',
      '{element.removeDelete}, in the menu at the top of the details of a unit.',
      ['Press {unitDelete.endButton} to give it a last day, or {dialog.deleteFromModelButton}.'],
      'The project office ends on 31 December. Until then it stands on the chart.',
    ],
  },
}
