import { LINE_KINDS } from '../../vocabulary.ts'
import { day, fields, string, word } from '../argumentForms.ts'
import { LINE_KIND, LINE_TARGET } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const POSITION = {
  unitId: string('The unit, by id: an actor with a unit type, kept in the scope open.'),
  roleId: ID('role whose holders report'),
}

/** Who reports to whom. */
export const reportingLineTools = {
  'reportingLines.list': {
    tier: 'read',
    description:
      'Lists who reports to whom on a day, over all scopes: for each role in each unit the kind of line, where it was said, whether it is an exception to the model, its days, and where it lands. Then who holds a role that their unit is not to have, and what the lines contradict. A role of which no line is said is not listed: its holders report as the units are nested, and assignments.list says who manages them.',
    rules: [
      "said tells where a line comes from. The holder's own goes first (person), then the unit's own (unit), then that of the slot of its unit type (type), then that of the role (role). The first two are exceptions, marked override.",
      'state tells where it goes. lands: to names the unit and the role. nesting: to whoever manages the unit, or the one above it. dangling: nobody can be meant. ambiguous: candidates lists several units that could be.',
      'A line of the model lands in the nearest unit above that holds the role reported to, and otherwise in the only unit that holds it.',
      'A solid line decides who manages, a dotted one decides nothing.',
      'findings lists loops, on the day or on a later one, and lines that dangle, are ambiguous or land where nobody is appointed. Show them to the person; what is to change is theirs to say.',
    ],
    inputSchema: fields({
      unitId: string('Only the lines from this unit, by id.'),
      roleId: string('Only the lines from this role, in any unit, by id.'),
      toUnitId: string('Only the lines that land in this unit, by id.'),
      personId: string('Only the lines that hold for this person, by register id.'),
      on: day('The lines as they are on this day; default today.'),
    }),
  },
  'reportingLine.set': {
    tier: 'write',
    description:
      'Gives one unit a reporting line of its own for one of its roles: an exception to the model, written only when the person explicitly asks for it. With to, the holders report to that role in that unit; without, as the units are nested.',
    rules: [
      'First read what the model says, with reportingLines.list for the unit. Often the line that the person wants is there already, or is missing on the role or the unit type.',
      "Never write it because it is quicker. Where it would be true of many units, the model is what to change (role.update, unitType.update), and that is the person's decision: ask.",
      'A unit has one solid and one dotted line for a role; a second one of a kind replaces the first.',
      'A solid line that would close a loop is refused with the chain. A dotted one never is.',
      'Say in your answer that it is an exception. reportingLine.remove takes it away again.',
    ],
    inputSchema: fields(
      {
        ...POSITION,
        to: LINE_TARGET,
        kind: LINE_KIND,
        from: day('The first day it holds; left out: always.'),
        until: day('The last day it holds, where it is known.'),
      },
      ['unitId', 'roleId'],
    ),
  },
  'reportingLine.remove': {
    tier: 'write',
    description:
      "Takes away a unit's own reporting line for a role, so that the line of the model applies again: that of the unit type, else of the role, else the nesting of units.",
    inputSchema: fields(
      { ...POSITION, kind: word('Only the line of this kind; absent: both.', LINE_KINDS) },
      ['unitId', 'roleId'],
    ),
  },
} satisfies ToolFamily
