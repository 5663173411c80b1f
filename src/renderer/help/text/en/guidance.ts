import type { ChapterText } from '../helpText.ts'

export const guidance: ChapterText = {
  title: 'Principles, topics and building blocks',
  intro:
    'Three ways to let many scopes choose alike. A principle says how choices are made, a topic runs across the organisation, and a building block is a need that is solved once for all.',
  picture: 'The principles of an organisation',
  sections: {
    'principles.read': [
      'See which principles hold',
      'A principle holds in its own scope and in all scopes below. You also see how often it is cited, and whether it proved right.',
      '{frame.principles}, under {frame.acrossOrganisation} in the scope tree.',
      [],
      '“One place gives out each fact” was made for the organisation, and holds for your team.',
    ],
    'principles.write': [
      'Write a principle',
      'Write one or two sentences that somebody could disagree with, and what they ask of people.',
      '{principles.new}, on the page {frame.principles}.',
      [
        'Write the statement, and what it asks.',
        'Say whether decisions may deviate from it.',
        'Talk it over, and press {principles.accept}.',
      ],
      '“Say it in plain words” asks that every letter can be read by a neighbour.',
    ],
    'principles.cite': [
      'Refer to a principle',
      'A decision can follow a principle, or deviate from it with a reason. An observation can say that it held, chafed or was missing.',
      '{principles.cite}, on a decision, a plan, an application or an observation.',
      [],
      'The decision for our own store supports “Keep no more than you need”.',
    ],
    'topics.read': [
      'Follow a topic',
      'A topic is a subject that touches many scopes and belongs to none. It can keep principles and building blocks of its own, which hold wherever it matters.',
      '{frame.topics}, under {frame.acrossOrganisation} in the scope tree.',
      [],
      '“Data protection” matters to Customers and Metering. Both see its principles.',
    ],
    'topics.link': [
      'Say that a topic matters to a scope',
      'The scope then gets what the topic keeps. You can say from when until when.',
      '{topics.addTopic}, on the home of the scope.',
      ['Choose one or more topics.', 'Press {topics.chooseAdd}.'],
      'The project for hourly readings takes up “Data protection” on its first day.',
    ],
    'blocks.read': [
      'Find a building block',
      'A building block is something that several places need, with its requirements and the options that could fill it. See who has compared them, and what they chose.',
      '{frame.buildingBlocks}, under {frame.acrossOrganisation} in the scope tree.',
      [],
      'You need to exchange messages. Two teams have compared four products already.',
    ],
    'blocks.require': [
      'Say what is needed',
      'Write down what a solution must be able to do, and how much each use needs of it.',
      '{blocks.new}, then {blocks.requirements}.',
      [
        'Add capabilities, one a line. An exclamation mark makes it a must.',
        'Add the uses, and say how much each needs.',
        'Add the options.',
      ],
      'Devices in the street need small messages. Billing needs none to be lost.',
      '0 to 4 in a cell',
    ],
    'blocks.compare': [
      'Compare the options for your scope',
      'Rate how well each option covers what you need. The app works out which fits best, and which fail a must.',
      '{blocks.evaluateFor}, on the page of a building block.',
      [
        'Choose what you use it for.',
        'Rate the options.',
        'Press {blocks.propose} to draft a decision from it.',
      ],
      'The cheapest option fails a must. The decision says so, in numbers.',
    ],
    'principles.groups': [
      'Put principles into groups',
      'Groups give a long list its order.',
      '{principles.manageGroups}, on the page {frame.principles}.',
      [],
      'Data, building, people: three groups for twenty principles.',
    ],
    'principles.retire': [
      'Retire a principle',
      'It no longer holds. What cited it stays as it was.',
      '{principles.retire}, in the menu of the principle.',
      [],
      'Everything has moved to the cloud, so “Cloud first” has done its work.',
    ],
  },
}
