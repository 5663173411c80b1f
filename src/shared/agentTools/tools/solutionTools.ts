import { CAUSE_STRENGTHS, SOLUTION_SIZES, SOLUTION_STEPS } from '../../vocabulary.ts'
import { boolean, fields, records, string, strings, word } from '../argumentForms.ts'
import { CAUSE_ID } from '../sharedFields.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { SOLUTION_PHASES } from '../wordLists.ts'

const SOLUTION_ID = string('The solution, by id or by its label, such as SO-0004.')
const STRENGTH = word(
  'How strongly it addresses the cause; default strong on a root cause, else normal.',
  CAUSE_STRENGTHS,
)

/** What to do about a root cause, from an idea to a plan that builds it. */
export const solutionTools = {
  'solutions.list': {
    tier: 'read',
    description:
      "Lists a scope's solutions, each with its label, title, state, phase, benefit and cost, the root causes it addresses, its experiments, its decision record, its plan, and what its next gate needs. Those that were dropped are left out unless asked for.",
    rules: [
      'A solution goes from idea to shaped, testing, proven and adopted, and each step forward has a gate that is answered from what people said.',
      'To shaped: it addresses a root cause, its benefit and cost are said, somebody it was checked with is named, and earlier attempts are told with why it works now, or nobody knows of any.',
      'To testing: an experiment is planned for it or runs. To proven: one confirmed it, or a person waived the test with a reason. To adopted: its decision record is accepted as well.',
      'An adopted solution is built by a plan. Its phase is implemented once that plan is done; an observation under it that is seen again after that is flagged against it.',
      'includeDropped also lists the alternatives that were considered, with the reason why each was dropped.',
    ],
    inputSchema: fields({
      phase: word('Only those in this phase; dropped lists the dropped ones.', SOLUTION_PHASES),
      causeId: string('Only those that address this cause, by id or by its label.'),
      includeDropped: boolean('Also the dropped ones: the alternatives that were considered.'),
    }),
  },
  'solution.read': {
    tier: 'read',
    description:
      'Reads one solution in full: all that solutions.list says, the alternatives on the same causes and why any was dropped, its dated history and its text.',
    inputSchema: fields({ id: SOLUTION_ID }, ['id']),
  },
  'solution.propose': {
    tier: 'write',
    description:
      'Proposes a solution for root causes of this scope, as a new idea. A cause that something deeper explains is refused, naming that deeper cause: address the root cause behind it.',
    rules: [
      'A solution takes a root cause away; it does not treat what was observed. Where no cause is a root cause yet, ask why once more, or ask the person which one is.',
      'Propose the alternatives as well, each as a solution of its own. The ones not pursued are dropped later with their reason, so that nobody has to think of them again.',
      'The body has room for the idea, costs and benefits, why it belongs in this scope, alternatives and risks. Write what people said.',
      'What its first gate asks is answered with solution.update: benefit, cost, who it was checked with, and earlier attempts.',
    ],
    inputSchema: fields(
      {
        title: string('What would take the cause away, as one sentence.'),
        addresses: records('The root causes it addresses.', { id: CAUSE_ID, strength: STRENGTH }, ['id']),
        body: string(
          'In markdown: the idea, costs and benefits, why this scope, alternatives and risks. Left out, it starts from the template.',
        ),
      },
      ['title'],
    ),
  },
  'solution.update': {
    tier: 'write',
    description:
      "Answers what a solution's gates ask, or corrects it. Only the fields given change. Fill these from what people said — ask who it was checked with and whether it was tried before rather than assuming. Never with filler to get past a gate.",
    inputSchema: fields(
      {
        id: SOLUTION_ID,
        title: string('What would take the cause away, as one sentence; not blank.'),
        body: string('Its text, in markdown.'),
        benefit: word("What it brings; drawn as the solution's width.", SOLUTION_SIZES),
        cost: word('What it takes.', SOLUTION_SIZES),
        validatedWith: strings('Whom it was checked with: names, roles or teams, replacing the list.'),
        attempts: records(
          'What was tried before, replacing the list.',
          {
            when: string('When, as people say it: a year, a quarter.'),
            what: string('What was tried.'),
            why: string('Why it did not stick.'),
          },
          ['what', 'why'],
        ),
        noneKnown: boolean('Nothing like it was tried before, as far as anyone knows.'),
        whyNow: string('Why it works now when an earlier attempt did not.'),
      },
      ['id'],
    ),
  },
  'solution.address': {
    tier: 'write',
    description:
      'Says that a solution addresses a root cause of this scope. One it addresses already gets the new strength. A new one is taken on only while the solution is an idea or shaped.',
    inputSchema: fields({ id: SOLUTION_ID, cause: CAUSE_ID, strength: STRENGTH }, ['id', 'cause']),
  },
  'solution.unaddress': {
    tier: 'write',
    description: 'Says that a solution no longer addresses a cause.',
    inputSchema: fields({ id: SOLUTION_ID, cause: CAUSE_ID }, ['id', 'cause']),
  },
  'solution.move': {
    tier: 'write',
    description:
      'Moves a solution one step: forward (idea, shaped, testing, proven, adopted) when its gate is clear, or one step back at any time, except out of adopted while its decision record stands accepted. A refused move names what the gate still needs; answer those with solution.update, experiment.plan, experiment.conclude, solution.waive or solution.decide, not by moving again.',
    inputSchema: fields({ id: SOLUTION_ID, to: word('The next step, or the one before.', SOLUTION_STEPS) }, [
      'id',
      'to',
    ]),
  },
  'solution.waive': {
    tier: 'write',
    description:
      'Says that a solution needs no experiment, and why; this stands in for a confirmed one at its gate. The reason must be one a person gave. An empty reason takes a waiver back.',
    inputSchema: fields({ id: SOLUTION_ID, reason: string('Why none is needed.') }, ['id', 'reason']),
  },
  'solution.drop': {
    tier: 'write',
    description:
      'Stops a solution, with the reason. It stays as the record of an alternative that was considered; solution.restore brings it back. An adopted one cannot be dropped: its decision record is superseded first, and then it is moved back.',
    inputSchema: fields({ id: SOLUTION_ID, note: string('Why it is not pursued.') }, ['id', 'note']),
  },
  'solution.restore': {
    tier: 'write',
    description: 'Brings a dropped solution back to where it was when it was dropped.',
    inputSchema: fields({ id: SOLUTION_ID }, ['id']),
  },
  'solution.decide': {
    tier: 'write',
    description:
      "Proposes the decision record for a solution, as one step, its context drafted from what it addresses and from its alternatives. Accepting is the signers': only when a person says so.",
    rules: [
      'Propose it when the solution is proven: an accepted record is what it needs to be adopted.',
      'Leave body out to get the drafted text, then complete it with decision.update: the outcome and the consequences are what people say. With body you write the whole record yourself, under the headings of a decision.',
      'Put it to its signers with decision.update and decision.transition. Once it is accepted, solution.move takes the solution to adopted.',
      'A solution rests on one decision record at a time. A new one can be proposed when the old one is gone, rejected or superseded.',
    ],
    inputSchema: fields(
      {
        id: SOLUTION_ID,
        body: string('The whole record as MADR markdown; left out, it is drafted.'),
      },
      ['id'],
    ),
  },
  'solution.plan': {
    tier: 'write',
    description:
      'Starts the plan that builds an adopted solution, as one step: a draft that rests on its decision record, linked to the solution. Write with plan.update what it introduces and retires. When that plan is done the solution counts as implemented, and an observation under it that is seen again after that is flagged against it.',
    inputSchema: fields({ id: SOLUTION_ID }, ['id']),
  },
  'solution.remove': {
    tier: 'write',
    description:
      'Throws a solution away and takes it out of every experiment that tested it. Where it was the newest, the next one gets its number. solution.drop, which keeps the reason, is usually the better answer.',
    inputSchema: fields({ id: SOLUTION_ID }, ['id']),
  },
} satisfies ToolFamily
