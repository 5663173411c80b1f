/*
 * Describes, as plain data, the tools that read and change how an organisation is set up: unit
 * types, roles, responsibilities, ownership rules and the matrix that ties roles to
 * responsibilities. The three lists answer from the organisation whatever scope is open, while the
 * writing tools need it to be the open scope. Order matters when building: roles come before the
 * slots that hold them, and a matrix cell needs both a role and a responsibility to point at.
 * Removal runs the other way, as a role or unit type goes only once nothing uses it, whereas a
 * responsibility takes its cells with it.
 */
import { OPERATING_RULE_KINDS, RACI_LETTERS } from '../../vocabulary.ts'
import { fields, records, string, word } from '../argumentForms.ts'
import { DUTY_FIELDS, RESPONSIBILITY_FIELDS, ROLE_FIELDS, UNIT_TYPE_FIELDS } from '../sharedFields.ts'
import { ID, NO_ARGUMENTS } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/**
 * Taken by unitType.update and unitType.remove, which both require it. The filter unitTypeId in
 * roles.list is a separate, optional string, because there it narrows a list and does not pick the
 * thing to change. The hint names unitTypes.list as the source of the id, so it has to follow if
 * that tool is renamed.
 */
const UNIT_TYPE_ID = ID('unit type, from unitTypes.list')
/**
 * Names the role in role.update, in role.remove and in each cell of raci.set. operatingRule.set
 * has its own wording instead, since its roleId also takes null to clear the rule. The argument is
 * still required there, so a rule is cleared by an explicit null and not by forgetting to name a
 * role.
 */
const ROLE_ID = ID('role, from roles.list')
/**
 * Names the responsibility in its update and remove tools and is half of the key of a cell in
 * raci.set. Only the two ids are required in a cell, because leaving raci out and sending null
 * differ: a cell that holds A and is sent with certainty alone keeps its A, while the same cell
 * sent with raci null is cleared and may carry no other field.
 */
const RESPONSIBILITY_ID = ID('responsibility, from responsibilities.list')

/**
 * A full sentence, appended after a space to the description of each writing tool here, so it
 * needs its capital and its stop. The three lists leave it out, because they answer from any
 * scope. A new writing tool has to append it too, or its description would not tell the caller of
 * this precondition.
 */
const ORGANISATION = 'The organisation must be the scope open.'
/**
 * Shared by the add and update tools of unit types and roles, where a line can be set. The nearer
 * statement wins: a slot's line comes before the role's, and the nesting of units counts where
 * neither says one. If a role is held in three unit types and reports to the same role in two of
 * them, the line belongs on the role, and one slot carries the difference. Repeating it on all
 * three slots would mean three edits for one change. An exception for a single unit goes through
 * reportingLine.set instead.
 */
const LINES =
  'Say a reporting line where it holds for most: on the role, or on a slot where one unit type differs. Without any, people report as the units are nested. A solid line says who manages; a dotted one is functional.'
/**
 * Stands first in the rules of unitType.remove and role.remove, where a second rule then says what
 * counts as a use. For a role even an ended assignment counts, so ending the last assignment does
 * not free the role for removal; until and successors retire it while older records still name it.
 * responsibility.remove does not carry this rule, since it goes through while roles still have a
 * part and takes those parts away.
 */
const USED =
  'It goes only when nothing in any scope uses it. A refusal (agent.inUse) names what does: change each of those first, where the person agrees, or give it a last day with until and name what follows it in successors.'

/** How the organisation works: its unit types, roles and responsibilities. */
export const operatingModelTools = {
  'unitTypes.list': {
    tier: 'read',
    description:
      "Lists the organisation's unit types, the kinds of unit that it has, by lane: what each is for, where a unit of it may sit, the roles that it holds (its slots), and how many applications it should own at most. Answered from the organisation whatever scope is open.",
    rules: [
      'A unit is an actor with a unit type. It may sit at the top where the type says top, and otherwise in a unit of a type that within names.',
      'A lane is how deep the type sits: lane 1 at the top. A type with sitsNowhere has no way up to the top, which is a mistake to show the person.',
      'A slot is a role that every unit of the type holds: by at least min people and at most max. min 0 makes it optional.',
      'spans says that a unit of the type may serve more than one domain. limit is checked and never enforced.',
      'basedOn names the entry of a library that the type was taken from. It is history; the type may read otherwise by now.',
    ],
    inputSchema: NO_ARGUMENTS,
  },
  'roles.list': {
    tier: 'read',
    description:
      "Lists the organisation's roles: what each is for, its part in each responsibility, whether it manages, whom it reports to, and the unit types that hold it; then the operating rules, which say the role that owns an application or a domain. Answered from the organisation whatever scope is open.",
    rules: [
      'The description of a role may be long, so it comes only when you ask for one role by id, or name description in fields. described says that there is one.',
      'A duty is a letter: R does the work, A answers for it, C is asked before, I is told after. alsoResponsible beside an A says that the role does the work too.',
      'manages says that its holder manages the people of the unit and of the units below. The app holds the flag and grants nothing.',
      'reportsTo is the line of the role wherever it is held. A slot of a unit type may say another for its units, and reportingLines.list says what holds in the end.',
      'Who holds a role is said by assignments.list.',
    ],
    inputSchema: fields({
      id: string('Only this role, by id, with its description.'),
      unitTypeId: string('Only the roles that the slots of this unit type hold, by id.'),
      responsibilityId: string('Only the roles with a part in this responsibility, by id.'),
    }),
  },
  'responsibilities.list': {
    tier: 'read',
    description:
      "Lists what somebody in the organisation has to do, in groups, with every role's part in it and who is accountable and responsible. finding says where not exactly one role is accountable. Answered from the organisation whatever scope is open.",
    inputSchema: fields({ group: string('Only the responsibilities of this group, by its name.') }),
  },
  'unitType.add': {
    tier: 'write',
    description: `Adds a kind of unit, in the organisation's own word for it, and answers it. ${ORGANISATION}`,
    rules: [
      'Look in unitTypes.list first: a type that differs in its name only is the same type.',
      'Without within and top it may sit at the top; with within, only in units of those types unless top is true.',
      'Its slots are the roles that every unit of the type holds. Roles are made first, with role.add.',
      LINES,
      'How the organisation is set up is for the person to decide: propose it, and write it when they agree.',
    ],
    inputSchema: fields({ name: string('Its name; not blank.'), ...UNIT_TYPE_FIELDS }, ['name']),
  },
  'unitType.update': {
    tier: 'write',
    description: `Changes a unit type. Only the fields given change; within and slots replace their lists, and null clears the purpose, top, spans, limit and order. ${ORGANISATION}`,
    rules: [
      'It changes every unit of the type at once. assignments.list says who holds roles there, and one whose slot goes becomes an exception.',
      'Send slots whole: a slot left out is gone from the type.',
      'A unit that may no longer sit where it sits stays there and shows as misplaced.',
      LINES,
      'A solid line that would close a loop is refused with the chain; ask the person which line in it is wrong.',
    ],
    inputSchema: fields({ id: UNIT_TYPE_ID, name: string('Its name; not blank.'), ...UNIT_TYPE_FIELDS }, [
      'id',
    ]),
  },
  'unitType.remove': {
    tier: 'write',
    description: `Removes a unit type that nothing uses any more. ${ORGANISATION}`,
    rules: [
      USED,
      'Units of the type, scopes of the type, and other types that may sit in it or follow it all count as uses.',
    ],
    inputSchema: fields({ id: UNIT_TYPE_ID }, ['id']),
  },
  'role.add': {
    tier: 'write',
    description: `Adds a role and answers it. A unit type holds it through its slots (unitType.update), and people through assignments. ${ORGANISATION}`,
    rules: [
      'Look in roles.list first. A role is what somebody is there to do, not a person and not a job title of one person.',
      'A role has at most one duty in each responsibility. Many cells of the matrix at once are raci.set.',
      'manages is for whoever leads the people of a unit; most roles leave it out.',
      LINES,
    ],
    inputSchema: fields({ name: string('Its name; not blank.'), ...ROLE_FIELDS }, ['name']),
  },
  'role.update': {
    tier: 'write',
    description: `Changes a role. Only the fields given change; duties and reportsTo replace their lists, and null clears all but the name and the duties. ${ORGANISATION}`,
    rules: [
      'It changes the role wherever it is held. What is true of one unit only is said there (reportingLine.set), and only when the person asks for that exception.',
      'To set single letters and leave the others, call raci.set instead of sending all duties.',
      LINES,
      'A solid line that would close a loop is refused with the chain; ask the person which line in it is wrong.',
    ],
    inputSchema: fields({ id: ROLE_ID, name: string('Its name; not blank.'), ...ROLE_FIELDS }, ['id']),
  },
  'role.remove': {
    tier: 'write',
    description: `Removes a role that nothing uses any more, with its part in each responsibility. ${ORGANISATION}`,
    rules: [
      USED,
      'Slots, assignments (ended ones too), reporting lines, operating rules and other roles that name it all count as uses.',
    ],
    inputSchema: fields({ id: ROLE_ID }, ['id']),
  },
  'responsibility.add': {
    tier: 'write',
    description: `Adds a responsibility: something that somebody in the organisation has to do. Who does it is said with raci.set. ${ORGANISATION}`,
    inputSchema: fields({ name: string('What is to be done; not blank.'), ...RESPONSIBILITY_FIELDS }, [
      'name',
    ]),
  },
  'responsibility.update': {
    tier: 'write',
    description: `Changes a responsibility. Only the fields given change; null clears all but the name. ${ORGANISATION}`,
    inputSchema: fields(
      { id: RESPONSIBILITY_ID, name: string('What is to be done; not blank.'), ...RESPONSIBILITY_FIELDS },
      ['id'],
    ),
  },
  'responsibility.remove': {
    tier: 'write',
    description: `Removes a responsibility and every role's part in it, which the answer names as partsRemoved. ${ORGANISATION}`,
    rules: [
      'It is not refused while roles have a part in it. Tell the person which ones do before you call it; responsibilities.list says so.',
      'Where two say the same, give the one that stays the letters of the other first, with raci.set.',
    ],
    inputSchema: fields({ id: RESPONSIBILITY_ID }, ['id']),
  },
  'operatingRule.set': {
    tier: 'write',
    description: `Says which role owns an application, in the unit that the application belongs to, or a domain, in the unit that serves it. ${ORGANISATION}`,
    inputSchema: fields(
      {
        kind: word('What is owned.', OPERATING_RULE_KINDS),
        roleId: string('The role, by id; null clears the rule.'),
      },
      ['kind', 'roleId'],
    ),
  },
  'raci.set': {
    tier: 'write',
    description: `Sets cells of the responsibility matrix as one step: the part that a role has in a responsibility. A field left out, and every other cell, stays as it is. At most 500 cells. ${ORGANISATION}`,
    rules: [
      'R does the work, A answers for it, C is asked before, I is told after. Each responsibility has exactly one role with an A; the answer says in findings where that is not so.',
      'alsoResponsible is said beside an A only, for a role that answers for the work and does it as well.',
      'Name each cell once. A cell that is cleared, with raci null, says nothing else.',
      'Say certainty where you know it: confirmed when a person checked the letter, assumed when you read it in a document, which source then names. Another letter in the same cell drops the certainty it had.',
      'One cell that is wrong refuses all of them, and the refusal lists every one.',
    ],
    inputSchema: fields(
      {
        cells: records(
          'The cells, each once.',
          {
            roleId: ROLE_ID,
            responsibilityId: RESPONSIBILITY_ID,
            raci: word(
              'R responsible, A accountable, C consulted, I informed; null clears the cell.',
              RACI_LETTERS,
            ),
            ...DUTY_FIELDS,
          },
          ['roleId', 'responsibilityId'],
        ),
      },
      ['cells'],
    ),
  },
} satisfies ToolFamily
