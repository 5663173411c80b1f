import { PERSON_KINDS, PERSON_STATES } from '../../vocabulary.ts'
import { boolean, day, fields, string, word } from '../argumentForms.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** The organisation's register of people. */
export const peopleTools = {
  'people.list': {
    tier: 'read',
    description:
      "Lists the people of the register by name, or by pseudonym where the organisation's policy says so, with the ids that were merged into others and pairs that may be the same person. Take the id from here wherever an argument names a person.",
    inputSchema: fields({
      state: word(
        'Only people in this state. Somebody is active up to and on their last day.',
        PERSON_STATES,
      ),
      query: string('Only people whose name or id holds these words.'),
    }),
  },
  'person.add': {
    tier: 'write',
    description:
      'Adds a person to the register and answers the entry. Ask people.list first. Where the register holds somebody who may be the same person, it is refused and names them.',
    inputSchema: fields(
      {
        name: string('The full name.'),
        email: string('Their work address.'),
        kind: word('internal: works for the organisation. external: works for somebody else.', PERSON_KINDS),
        addAnyway: boolean('True when it is truly somebody else than the people named in a refusal.'),
      },
      ['name'],
    ),
  },
  'person.leave': {
    tier: 'write',
    description:
      'Marks a person as having left and ends all their assignments on that day; answers the entry and how many ended. Only when the person you act for said so. person.takeBackLeaving undoes it.',
    inputSchema: fields({ id: ID('person, from people.list'), on: day('Their last day; default today.') }, [
      'id',
    ]),
  },
  'person.takeBackLeaving': {
    tier: 'write',
    description:
      'Takes a leaving back: the person is active again, and the assignments that ended with it are restored.',
    inputSchema: fields({ id: ID('person, from people.list') }, ['id']),
  },
} satisfies ToolFamily
