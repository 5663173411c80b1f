import { PLAN_STATUSES } from '../../vocabulary.ts'
import { boolean, day, fields, string, strings, word } from '../argumentForms.ts'
import { PLAN_FIELDS, PLAN_ID, PLAN_LISTS } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const ROLES =
  'An element is introduced, retired or changed by a plan, never two of these. Its own days (liveOn, retiringOn, retiredOn) are said on the element, with element.update; the plan does not set them.'

/** Plans: what changes the landscape, and when. */
export const planTools = {
  'plans.list': {
    tier: 'read',
    description:
      "Lists a scope's plans, each in full: its label, title, status, days and owner, the elements it introduces, retires or changes, the decisions it rests on, its milestones, its moves of units, its text, and its interfaces: every line on what it retires, and where and when that has moved. Initiatives of the scopes below are answered apart, in brief.",
    inputSchema: fields({
      status: word('Only those with this status.', PLAN_STATUSES),
      elementId: string('Only those that introduce, retire or change this element, by id.'),
    }),
  },
  'plan.read': {
    tier: 'read',
    description:
      'Reads one plan in full, as plans.list says it, with the sums of its business case where its text has one.',
    inputSchema: fields({ id: PLAN_ID }, ['id']),
  },
  'plan.create': {
    tier: 'write',
    description:
      'Adds a plan, always as a draft, and answers it with its id and its label. It is for a migration, a move of platform or an upgrade; for one application that replaces another, plan.replace does it all at once. plan.update moves the plan on.',
    rules: [
      ROLES,
      'The body starts from the template: headings, and a "business-case" fenced block that the app adds up. Keep the block and write its figures as people gave them.',
      'The decisions may be of this scope or of one above. A plan is agreed only when every one of them is accepted.',
      'initiative shows the plan on the roadmap of every scope above as well: for what people there have to know.',
      'Milestones are added with milestone.add, and moves of units with plan.move.',
    ],
    inputSchema: fields(
      {
        title: string('What it does, in a few words.'),
        status: word('A plan starts as a draft.', ['draft']),
        ...PLAN_FIELDS,
        ...PLAN_LISTS,
      },
      ['title'],
    ),
  },
  'plan.update': {
    tier: 'write',
    description:
      'Changes a plan: only what is given. Null clears from, to and owner, and a list replaces the list. Moving its status forward has a gate, and a refusal names what that still needs.',
    rules: [
      'draft goes to agreed, agreed to running, running to done. Each goes back one step as well, and a plan that is not done can be abandoned; an abandoned one becomes a draft again.',
      'Abandoning takes back the days still to come of what the plan introduces and retires, and its interfaces planned for such days, unless another plan says them too. A new unit keeps its day.',
      'To agreed: both days, an owner, at least one element, and every decision it rests on accepted. To running: the same, and its first day has come.',
      'To done: each element it introduces has a day on which it is live, each it retires a day on which it is gone, and every interface has a day (plan.port).',
      'What a call gives counts for its gate, so an owner and the new status may come together. Agree, start or end a plan only when a person says so.',
      ROLES,
    ],
    inputSchema: fields(
      {
        id: PLAN_ID,
        title: string('What it does, in a few words; not blank.'),
        status: word('The status it moves to.', PLAN_STATUSES),
        ...PLAN_FIELDS,
        ...PLAN_LISTS,
      },
      ['id'],
    ),
  },
  'plan.remove': {
    tier: 'write',
    description:
      'Throws a plan away. Only the record goes: the elements, their days and the lines that a port drew stay, since they are facts about the landscape. A plan that is given up is better abandoned, with plan.update.',
    inputSchema: fields({ id: PLAN_ID }, ['id']),
  },
  'plan.replace': {
    tier: 'write',
    description:
      'Starts replacing an application, as one undo step: the new application beside the old on every view, the days, the successor, a shadow run and a plan with two milestones. Answers the ids of the plan and of the new element. The interfaces are then moved with plan.port.',
    rules: [
      'Give newName for an application that is not there yet, or existingId for one that is; never both.',
      'In the shadow run the new application is live and taps the old one, from shadowFrom until the day before cutover. On cutover the old one is gone.',
      'For a split, where only a part moves, set stays: the old application is changed and keeps its days. For a merge of several into one, name the others in alsoRetiring.',
      'The plan is a draft with a milestone on each of the two days, in the words of the person; plan.read names them. No interface has moved yet: plans.list says which there are, and plan.port gives each its day.',
      'The days are for people to say. Ask for them rather than guess.',
    ],
    inputSchema: fields(
      {
        elementId: ID('application that is replaced'),
        newName: string('The name of the new application, where it is to be made.'),
        existingId: string('The id of an existing element that becomes the successor instead.'),
        stays: boolean('True for a split: a part moves and the old one stays. Default: it goes at cutover.'),
        alsoRetiring: strings('For a merge: other elements that retire into the same successor, by id.'),
        shadowFrom: day('When the shadow run starts: the new one is live and taps the old.'),
        cutover: day('When the old one is gone and the tap closes.'),
      },
      ['elementId', 'shadowFrom', 'cutover'],
    ),
  },
  'plan.port': {
    tier: 'write',
    description:
      "Moves a plan's interface onto the element that the plan introduces, on a day: a twin of the line holds from that day, and the old line ends the day before. Without connectionId it moves every interface that has no day yet.",
    rules: [
      "A plan's interfaces are the lines between what it retires or changes and what it leaves alone; plans.list says where each stands.",
      'Several at once is right for a cutover on one day. Where interfaces move one by one, call it for each with its own day.',
      'A line that another plan or a person closed already is skipped and named in the answer; asked for by its id it is refused (agent.planned). Ask the person which of the two is right.',
      'A line that was ported already gets the new day. plan.unport takes a port back.',
    ],
    inputSchema: fields(
      {
        planId: ID('plan'),
        connectionId: string('The line on the element that goes, by id; absent: every one without a day.'),
        toId: string(
          'The introduced element that it moves to, by id; needed only when the plan introduces several.',
        ),
        on: day('The first day on the new element.'),
      },
      ['planId', 'on'],
    ),
  },
  'plan.unport': {
    tier: 'write',
    description:
      'Takes back what plan.port did for one line, as one undo step: its twin goes, and the line is open-ended again. Only a line that this plan gave its day.',
    inputSchema: fields(
      { planId: PLAN_ID, connectionId: string('The line on the element that goes, by id.') },
      ['planId', 'connectionId'],
    ),
  },
  'plan.move': {
    tier: 'write',
    description:
      "Moves a unit under a new parent as part of a plan, holding from a day on; with remove, takes the plan's move of it off. Answers the plan's moves. A unit that moves today, without a plan, gets its new parentId with element.update.",
    rules: [
      'A plan moves a unit once: a second call for the same unit replaces the first.',
      'The unit and its new parent may be kept in any scope, and nothing is written there: the organisation is read with the move from its day on.',
      'Leave parentId out to put the unit at the top.',
      "A move that would put a unit under itself is refused, also where that happens only on a later day, through another plan's move.",
      'unitTypes.list says where a unit of its type may sit. One that may not sit there shows as misplaced from that day: say so to the person.',
    ],
    inputSchema: fields(
      {
        planId: PLAN_ID,
        unitId: string('The unit, by id: an actor with a unit type, kept in any scope.'),
        parentId: string('The unit it sits under from that day, by id; absent: the top.'),
        on: day('Its first day under the new parent; needed unless remove is true.'),
        remove: boolean("Takes this plan's move of the unit off."),
      },
      ['planId', 'unitId'],
    ),
  },
} satisfies ToolFamily
