import { SCOPE_KINDS } from '../../vocabulary.ts'
import { boolean, day, fields, records, string, word } from '../argumentForms.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** The tree of scopes itself. */
export const scopeTools = {
  'scope.create': {
    tier: 'write',
    description:
      'Makes a scope under another and answers its path. With servedBy it also links the unit that serves it; if that link cannot be written, the scope is made all the same and the answer says how to write it.',
    inputSchema: fields(
      {
        parent: string(
          'The path of the scope it goes under; "" the organisation. Needed unless topic is true.',
        ),
        name: string('Its name; not blank.'),
        servedBy: string('The id of a unit (an actor with a unit type) that is to serve it.'),
        topic: boolean("Makes a topic: a scope filed under the organisation's Topics."),
        withBoard: boolean('Makes it with a first board.'),
      },
      ['name'],
    ),
  },
  'scope.update': {
    tier: 'write',
    description:
      'Gives a scope another name or describes it. Only the fields given change; null clears all but the name. A scope says a kind or a unit type, never both: the one given clears the other.',
    inputSchema: fields(
      {
        path: string('The scope, by path; "" the organisation.'),
        name: string('Its name; not blank.'),
        description: string('What it is about, in markdown, as its home shows it. No views are drawn there.'),
        client: string('Whom the work is done for.'),
        links: records(
          'The addresses that its home offers, replacing the list, which project.current answers.',
          {
            label: string('What the link says.'),
            url: string('A web or mail address.'),
          },
        ),
        relevantTo: records(
          'Of a topic: the scopes it is relevant to, replacing the list.',
          {
            path: string('The path of the scope.'),
            from: day('The first day it is.'),
            until: day('The last day it is; not before from.'),
          },
          ['path'],
        ),
        kind: word('What it is.', SCOPE_KINDS),
        unitTypeId: string('The type of unit that serves it, by id.'),
      },
      ['path'],
    ),
  },
  'scope.move': {
    tier: 'write',
    description:
      'Files a scope, with all that is under it, under another one. The organisation is never moved. A scope that is filed there already is answered with moved false.',
    inputSchema: fields(
      {
        path: string('The scope to move, by path.'),
        parent: string('The path of the scope it goes under; "" the organisation.'),
      },
      ['path', 'parent'],
    ),
  },
  'scope.remove': {
    tier: 'write',
    description:
      'Removes one scope for good; there is no undo. One with scopes under it is refused: remove those first, deepest first. One that holds work is refused with what it holds: tell the person, and only if they then say that it is to go with all of it, call again with removeContents and their words.',
    inputSchema: fields(
      {
        path: string('The scope, by path.'),
        removeContents: boolean('True only after the person said that all it holds is to go.'),
        personSaid: string(
          "With removeContents: the person's own words, quoted; never your own, never on your own judgement, and never because a call was refused.",
        ),
      },
      ['path'],
    ),
  },
} satisfies ToolFamily
