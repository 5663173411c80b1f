import { boolean, day, fields, integer, string } from '../argumentForms.ts'
import { PERSON_LINES } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const ASSIGNMENT_ID = ID('assignment, from assignments.list')

function share(otherwise: string) {
  return integer(`Per cent of their time; ${otherwise}.`, { minimum: 1, maximum: 100 })
}

const OWN_LINES =
  "reportsTo says that this one person reports otherwise than the model says: an exception, written only when the person you act for explicitly asks for it. Say in your answer that it is one. Where it is true of many, the model is what to change (role.update, unitType.update), and that is the person's decision."

/** Who holds which role in which unit. */
export const assignmentTools = {
  'assignments.list': {
    tier: 'read',
    description:
      'Lists who holds which role in which unit, over all scopes: the unit, the role, the person, their share of time, the days, whether they are acting, who manages them and through what, and whether it is an exception to the model. With unitId also what that unit is to hold, and who manages it.',
    rules: [
      'It answers for one day, today unless you say on. all also lists what has ended and what is still to begin; runs says which hold on the day.',
      'exception marks a role that is none of the slots of the unit: the model does not foresee it there.',
      'With unitId, unit.slots says for each role how many are to hold it and how many do. So a vacancy is a slot with fewer holders than min.',
      'managedBy follows the solid lines and the nesting of units; dotted lists the functional ones. Why a line runs as it does is said by reportingLines.list.',
      'People are named as the organisation lets agents see them, by name or by pseudonym. personId is the register id either way.',
      'scope is the scope that keeps the assignment, and the one that must be open to change it.',
    ],
    inputSchema: fields({
      scope: string('Only the assignments that this scope keeps, by path; "" the organisation.'),
      unitId: string('Only those in this unit, by id.'),
      roleId: string('Only those in this role, by id.'),
      personId: string('Only those of this person, by register id.'),
      on: day('Those that hold on this day; default today.'),
      all: boolean('Every one, also those that ended or are still to begin.'),
    }),
  },
  'assignment.add': {
    tier: 'write',
    description:
      "Puts a person in a role of a unit and answers the id. Keep to the unit's slots; a role outside them and reportsTo are exceptions only at the person's word.",
    rules: [
      'assignments.list with unitId says which roles the unit is to hold and which are vacant. A role outside its slots is accepted and answered with exception: say so to the person.',
      'The person comes from the register (people.list; person.add adds somebody who is missing). Nobody who has left is assigned.',
      'The unit must be kept in the scope open; assignments.list and element.describe say where a unit is kept.',
      'acting is for somebody who holds the role until another is appointed.',
      'heldAlready in the answer names the assignments by which they held the role there already: take the new one back with undo.',
      OWN_LINES,
    ],
    inputSchema: fields(
      {
        unitId: string('The unit, by id: an actor with a unit type, kept in the scope open.'),
        roleId: ID('role, from roles.list'),
        personId: string('The person, by register id, from people.list.'),
        share: share('default 100, also where they hold other roles'),
        from: day('The first day; default today.'),
        until: day('The last day, where it is known.'),
        acting: boolean('Holds the role until somebody is appointed.'),
        reportsTo: PERSON_LINES,
      },
      ['unitId', 'roleId', 'personId'],
    ),
  },
  'assignment.update': {
    tier: 'write',
    description:
      "Corrects an assignment: its share, its days, whether it is acting, and the holder's own lines. Only the fields given change. Another role, unit or person is another assignment: end this one (assignment.end) and add that one.",
    rules: [
      'The scope that keeps the assignment must be the scope open; assignments.list says which one that is.',
      'from may be moved and not cleared. until null leaves the end open. share null is all of their time, and acting false or null says that they are appointed.',
      OWN_LINES,
      "An empty reportsTo, or null, takes the holder's own lines away: the lines of the model apply again.",
    ],
    inputSchema: fields(
      {
        id: ASSIGNMENT_ID,
        share: share('null: all of it'),
        acting: boolean('Holds the role until somebody is appointed; false or null: appointed.'),
        from: day('The first day.'),
        until: day('The last day; null: open-ended.'),
        reportsTo: PERSON_LINES,
      },
      ['id'],
    ),
  },
  'assignment.end': {
    tier: 'write',
    description:
      'Ends an assignment on its last day. It stays as what the person held. One that begins after that day was never held and is refused: a person removes it. For somebody who leaves call person.leave, which ends all of theirs at once.',
    inputSchema: fields({ id: ASSIGNMENT_ID, on: day('The last day; default today.') }, ['id']),
  },
} satisfies ToolFamily
