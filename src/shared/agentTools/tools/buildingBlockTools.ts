import { SOLUTION_SORTS, SOLUTION_STATUSES } from '../../vocabulary.ts'
import { boolean, fields, openRecord, records, string, strings, word } from '../argumentForms.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const ITEM = { id: string('Keeps the item of this id; absent: a new one.') }

/** Building blocks: what many candidate solutions must provide. */
export const buildingBlockTools = {
  'blocks.list': {
    tier: 'read',
    description:
      'Lists the building blocks of every scope. A building block says what many candidate solutions must provide: its capabilities, some of them musts, its usage contexts with the level that each needs of every capability, and its catalogue of solutions. Each with the scope that keeps it and, by scope, every evaluation of it: the options ranked by fit, the musts that each fails, the option chosen and the decision that chose it.',
    inputSchema: fields({
      id: string('Only this building block, by id.'),
      scope: string('Only those that this scope keeps or evaluates, by path; "" the organisation.'),
    }),
  },
  'block.update': {
    tier: 'write',
    description:
      'Changes a building block kept in the scope open: its capabilities, its usage contexts and its catalogue. Each list is given whole: an item with its id is kept, one without is new, and one left out goes. Answers the ids. The catalogue says what each solution is, never how well it fits: evaluation.rate says that.',
    rules: [
      'Read the block with blocks.list first and send back every item that is to stay, with its id: an item without one is new, and the ratings and needs of the old one no longer count for it.',
      'A list that you leave out stays as it is.',
      'A capability says in a few words what a solution provides. It is a must only where a solution without it is out of the question, whatever else it does well.',
      'A context names a capability in needs by its id or by its words, and only capabilities of this block. Its levels are whole numbers: 0 is not needed, 4 is needed fully.',
      'Every solution has a name and a sort. supplier says who makes or offers it, and elements names what stands in the landscape already and is this solution.',
      'A block that another scope keeps is changed there; blocks.list says where each is kept.',
    ],
    inputSchema: fields(
      {
        id: ID('building block'),
        capabilities: records(
          'What it must provide, replacing the list.',
          {
            ...ITEM,
            text: string('What is provided, in a few words.'),
            must: boolean('A solution that does not cover it fully fails, whatever its fit.'),
            function: string('The id of a function of a business sheet that it serves.'),
          },
          ['text'],
        ),
        contexts: records(
          'The uses it serves, replacing the list.',
          {
            ...ITEM,
            name: string('Its name.'),
            description: string('Who uses it there, and for what.'),
            needs: openRecord(
              "What the context needs of each capability: by the capability's id or words, a level from 0, not needed, to 4.",
            ),
          },
          ['name', 'needs'],
        ),
        sbbs: records(
          'The catalogue of solutions, which blocks.list answers as solutions, replacing the list.',
          {
            ...ITEM,
            name: string('Its name.'),
            supplier: string('Who makes or offers it.'),
            sort: word('What it is: bought, used as a service, or built in house.', SOLUTION_SORTS),
            status: word('How far it has come; default candidate.', SOLUTION_STATUSES),
            elements: strings('The elements of the landscape that are this solution, by id.'),
          },
          ['name', 'sort'],
        ),
      },
      ['id'],
    ),
  },
} satisfies ToolFamily
