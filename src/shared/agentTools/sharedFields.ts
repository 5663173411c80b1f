import {
  ASPECT_NATURES,
  ASPECT_STATUSES,
  CAUSE_STRENGTHS,
  CERTAINTIES,
  CITATION_STANCES,
  INTERACTION_MODES,
  LIFECYCLE_ORDER,
  LINE_KINDS,
  OBSERVATION_IMPACTS,
  PLATFORM_ARCHETYPES,
  RACI_LETTERS,
} from '../vocabulary.ts'
import {
  boolean,
  day,
  integer,
  number,
  record,
  records,
  string,
  strings,
  word,
  wordMap,
} from './argumentForms.ts'
import { personArgument } from './toolSpec.ts'
import { CAUSE_STATES, COMMENTABLE_TOOL_KINDS, LINE_STYLES } from './wordLists.ts'

const CERTAINTY_ARGUMENT = word(
  'Whether somebody checked it, said here and not as "(assumed)" in its name; null: nobody said.',
  CERTAINTIES,
)

// Elements and what joins them

const SLOT = {
  roleId: string('The role, by id.'),
  min: integer('The fewest holders.', { minimum: 0 }),
  max: integer('The most holders; absent: any number.', { minimum: 0 }),
}

export const ELEMENT_FIELDS = {
  name: string('Its name.'),
  certainty: CERTAINTY_ARGUMENT,
  description: string(
    'Its documentation, in markdown; the first paragraph is drawn on the card where the person shows descriptions.',
  ),
  category: string('A business category or capability.'),
  vendor: string('Who makes it.'),
  technology: string('What it is built on.'),
  platformArchetype: word(
    'Of a platform: a place hosts things, a service is the default, a network joins things.',
    PLATFORM_ARCHETYPES,
  ),
  shared: boolean('Of a platformService: offered beyond the team that keeps it. False or null takes it off.'),
  lifecycle: word('Where it is in its life.', LIFECYCLE_ORDER),
  isManaged: boolean('Kept for older files; nothing reads it.'),
  owner: personArgument(
    'Who answers for it. On an application this and partyId are one field, and a unit is preferred there.',
  ),
  outside: boolean('Nobody in this organisation owns it.'),
  partyId: string(
    'The actor it belongs to, by id, kept in this scope or one above it; on an application, the unit that owns it.',
  ),
  order: number('Its place among its siblings, low first.'),
  lane: string('Of a step: the id of the actor whose lane it is in; absent: every lane.'),
  liveOn: day('When it goes live; before that it is planned.'),
  retiringOn: day('When it starts retiring.'),
  retiredOn: day('When it is gone.'),
  successorId: string('The id of the element that replaces it.'),
  aspects: wordMap(
    'Maturity by aspect key. Only the keys given change; null takes one off.',
    ASPECT_STATUSES,
  ),
  accentColor: string("The card's accent, as a hex colour; null: the theme's."),
  iconKey: string("The card's mark, by icon key; null takes it off."),
  icon: string(
    "A step's or an actor's picture on a poster: an icon name, or a content address from images.list; null takes it off.",
  ),
  unitTypeId: string("An actor's unit type, by id, which makes it a unit; null takes it off."),
  scopes: strings(
    'Scope paths, replacing the list: the domains that a function is handed to, or that a unit serves.',
  ),
  extraSlots: records("A unit's roles beyond those of its type, replacing the list.", SLOT, [
    'roleId',
    'min',
  ]),
}

const LINE_FIELDS = {
  color: string("The line's hex colour; absent: the theme's."),
  lineStyle: word('Absent: solid.', LINE_STYLES),
}

export const CONNECTION_FIELDS = {
  label: string('What flows, in a few words.'),
  certainty: CERTAINTY_ARGUMENT,
  protocol: string(
    'How it flows: REST, AMQP, SFTP, a file drop. Said on the container-level line where one refines this.',
  ),
  technology: string('What the interface is built out of.'),
  refines: string(
    'The id of the application-level interface that this container-level line is part of; null detaches it.',
  ),
  isBidirectional: boolean('Whether it flows both ways.'),
  validFrom: day("The first day it is there; absent: as its ends' days say."),
  validUntil: day("The last day it is there; absent: as its ends' days say."),
  ...LINE_FIELDS,
}

export const RELATION_FIELDS = {
  label: string('What the relation says, in a few words.'),
  certainty: CERTAINTY_ARGUMENT,
  validFrom: day("The first day it holds; absent: as its ends' days say."),
  validUntil: day("The last day it holds; absent: as its ends' days say."),
  mode: word('How two units work together; for interacts only.', INTERACTION_MODES),
}

// Decisions, principles and comments

export const PROPOSED_BY = personArgument('Who proposed the decision.')

export const SIGNERS = records(
  'The people the decision is put to, replacing the list.',
  {
    name: personArgument('Who signs.'),
    role: string('Their role, in a few words.'),
    verdict: word('What they said, once they have.', ['approved', 'rejected']),
    signedAt: day('When they said it.'),
  },
  ['name'],
)

export const SUPERSEDES = strings(
  'The accepted decision records that this one replaces, by id or by label, replacing the list; they are superseded when this one is accepted.',
)

const KEEPING_SCOPE = string(
  'The path of the scope that keeps it, "" the organisation; default the scope open.',
)

export const PRINCIPLE_REF = record(
  'A principle in force in the scope open, its own or one kept elsewhere.',
  { scope: KEEPING_SCOPE, id: string('Its id.') },
  ['id'],
)

export const PRINCIPLES_CITED = records(
  'Principles that this record cites, in the same step.',
  {
    id: string("The principle's id."),
    scope: KEEPING_SCOPE,
    aspect: integer('One aspect of it, by number; absent: the whole principle.', { minimum: 1 }),
    stance: word(
      'A decision supports or deviates; an observation holds, chafes or says that it was missing.',
      CITATION_STANCES,
    ),
    reason: string('Why; required when the stance is deviates.'),
  },
  ['id'],
)

export const ASPECT_FIELDS = {
  nature: word('design: about what is built, the default. behaviour: about how people work.', ASPECT_NATURES),
  signal: string('What would show that it holds: a measure, a share, a count.'),
  steering: string('Who or what keeps it true.'),
  note: string('Why; needed on an accepted principle.'),
}

export const COMMENT_ABOUT = record(
  'The record it is about.',
  {
    kind: word('A plan is a transition.', COMMENTABLE_TOOL_KINDS),
    id: string('Its id, or the label people call it by, such as OB-0007 or ADR-0003.'),
  },
  ['kind', 'id'],
)

// Observations and causes, also merged

export const OBSERVATION_ID = string('The observation, by id or by its label, such as OB-0007.')
export const CAUSE_ID = string('The cause, by id or by its label, such as CA-0012 or RC-0012.')

export const MERGE_SURVIVOR = {
  into: string('The one that stays, by id or by its label.'),
  intoScope: string('The path of the scope it lives in, when that is not the scope of the call.'),
}

export function MERGE_ABSORB(kind: string, prefix: string) {
  return records(
    `The ${kind}s folded into the one that stays.`,
    {
      id: string(`The ${kind}, by id or by its label (${prefix}).`),
      scope: string('The path of the scope it lives in, when that is not the scope of the one that stays.'),
    },
    ['id'],
  )
}

export const MERGE_LINKS = records(
  'What becomes of single links, by the keys that merge.plan answers; the others go as it says.',
  {
    key: string('The key of the link in merge.plan.'),
    move: boolean('False keeps the link on the absorbed record.'),
    strength: word('Its strength where it lands; default the stronger of the two.', CAUSE_STRENGTHS),
  },
  ['key'],
)

export const OBSERVATION_VALUES = {
  title: string('What was seen, in a few neutral words; not blank.'),
  where: string('Where it was seen; not blank.'),
  by: personArgument('Who saw it; not blank.'),
  impact: word('How much it matters to whoever it affects.', OBSERVATION_IMPACTS),
  date: day('When it was first seen, usually the earliest of them all.'),
  body: string('In markdown: what the one that stays says, with what the others add.'),
}

export const CAUSE_VALUES = {
  title: string('The cause, as one sentence; not blank.'),
  state: word(
    'verified only when a person says that it was checked, with the evidence in the body.',
    CAUSE_STATES,
  ),
  root: boolean('A root cause, only when a person said so.'),
  body: string('In markdown: what the one that stays says, with what the others add.'),
}

// Plans

export const DECISION_ID = string('The decision record, by id or by its label, such as ADR-0006.')
export const PLAN_ID = string('The plan, by id or by its label, such as TR-0003.')

export const PLAN_FIELDS = {
  from: day('When the work starts.'),
  to: day('When it is due to end.'),
  owner: personArgument('Who answers for the plan.'),
  initiative: boolean('Shown on the roadmap of every scope above as well.'),
  body: string(
    'In markdown: the goal, the approach, the phases, the business case in a "business-case" fenced block, risks and the way back.',
  ),
}

export const PLAN_LISTS = {
  introduces: strings('The elements it brings in, by id, replacing the list.'),
  retires: strings('The elements it takes out, by id, replacing the list.'),
  changes: strings(
    'The elements it changes without bringing them in or taking them out, by id, replacing the list.',
  ),
  decisionIds: strings('The decision records it rests on, by id or by label, replacing the list.'),
}

// Who reports to whom

export const LINE_KIND = word(
  "solid: a line manager's line, which decides who manages. dotted: a functional one. Default solid.",
  LINE_KINDS,
)

const TARGET_PERSON = string('One holder of the role there, by register id; absent: whoever holds it.')

/** A role in a unit that somebody reports to. */
export const LINE_TARGET = record(
  'Whom they report to.',
  {
    unitId: string('The unit reported to, by id, anywhere in the organisation.'),
    roleId: string('Its role, by id.'),
    person: TARGET_PERSON,
  },
  ['unitId', 'roleId'],
)

const REPORTS_TO_LINE = {
  roleId: string('The role reported to, by id; left out on a slot: as the units are nested.'),
  kind: LINE_KIND,
  within: boolean('To that role in the same unit.'),
  from: day('The first day it holds.'),
  until: day('The last day it holds.'),
}

function REPORTS_TO(where: string) {
  return records(`Whom the holders report to, ${where}; at most one line of each kind.`, REPORTS_TO_LINE)
}

const PERSON_LINE = {
  to: LINE_TARGET,
  kind: LINE_KIND,
  from: day('The first day it holds; left out: as long as the assignment runs.'),
  until: day('The last day it holds; it ends with the assignment in any case.'),
}

export const PERSON_LINES = records(
  "The holder's own lines: an exception, written only at the person's word, at most one of each kind. On an update they replace those there were; an empty list or null puts the model's lines back.",
  PERSON_LINE,
  ['to'],
)

// The operating model

function DATED_FIELDS(kind: string) {
  return {
    from: day('Its first day; null clears it.'),
    until: day('Its last day; null clears it.'),
    successors: strings(
      `The ${kind}s that follow it when it ends, by id; null or an empty list clears them.`,
    ),
  }
}

export const UNIT_TYPE_FIELDS = {
  purpose: string("What a unit of the type is for, in the organisation's own words."),
  top: boolean('A unit of the type may sit at the top, under the organisation itself.'),
  within: strings('The unit types that a unit of it may sit in, by id.'),
  spans: boolean('A unit of the type may serve more than one domain.'),
  slots: records(
    'The roles that a unit of the type holds.',
    { ...SLOT, reportsTo: REPORTS_TO('in every unit of the type, in place of what the role says') },
    ['roleId', 'min'],
  ),
  limit: integer(
    'How many applications a unit of the type should own at most. A check reads it; nothing refuses it.',
    { minimum: 0 },
  ),
  order: number(
    'Its place among the unit types of its lane, low first; those with none follow by name; null clears it.',
  ),
  ...DATED_FIELDS('unit type'),
}

export const DUTY_FIELDS = {
  alsoResponsible: boolean('Beside an A: responsible too, shown as A/R.'),
  certainty: word('Whether somebody checked the letter; null: nobody said.', CERTAINTIES),
  source: string('Where the letter was read.'),
}

export const ROLE_FIELDS = {
  short: string('A few letters, for the heading of the matrix.'),
  purpose: string('What the role is for.'),
  description: string('What it comes down to, in markdown.'),
  manages: boolean(
    'Whoever holds it manages the people of the unit and of the units below it. The app holds the flag and grants nothing.',
  ),
  reportsTo: REPORTS_TO('wherever the role is held'),
  duties: records(
    'Its part in each responsibility.',
    {
      responsibilityId: string('The responsibility, by id.'),
      raci: word('R responsible, A accountable, C consulted, I informed.', RACI_LETTERS),
      ...DUTY_FIELDS,
    },
    ['responsibilityId', 'raci'],
  ),
  order: number('Its place among the roles, low first; those with none follow; null clears it.'),
  ...DATED_FIELDS('role'),
}

export const RESPONSIBILITY_FIELDS = {
  description: string('What it comes down to.'),
  group: string('What gathers it with others on the matrix.'),
  order: number('Its place among the responsibilities, low first; those with none follow; null clears it.'),
}
