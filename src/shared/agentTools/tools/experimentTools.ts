/*
 * Describes, as plain data, the tools that list, read, plan, correct, conclude and throw away
 * experiments. Each entry pairs a tier with a description and an input schema, and the second
 * argument of fields names the arguments that a call must give. An experiment begins as planned
 * through experiment.plan, and its outcome moves on through experiment.conclude, since
 * experiment.update takes a result but no outcome. That split lets a result be written first and
 * the conclusion be drawn from it later. The satisfies clause checks the table against ToolFamily
 * and still keeps the exact tool names in its type.
 */
import { CAUSE_STRENGTHS, EXPERIMENT_OUTCOMES } from '../../vocabulary.ts'
import { day, fields, string, strings, word, wordMap } from '../argumentForms.ts'
import { personArgument } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/**
 * Shared by the read, update, conclude and remove tools, which all list id as required, so a
 * reworded hint reaches the four at once. Planning takes no id, because the experiment does not
 * exist yet.
 */
const EXPERIMENT_ID = string('The experiment, by id or by its label, such as EX-0002.')
/**
 * Left without a full stop because its users finish the sentence: experiment.plan adds the stop,
 * and experiment.update goes on with "; not blank.". A stop here would be doubled in the one and
 * fall mid-sentence in the other.
 */
const HYPOTHESIS = 'What should happen if the solution is right, said so that it could turn out wrong'

/**
 * Spread into both experiment.plan and experiment.update, so a field added here becomes an
 * argument of both. None of these is in either required list: an experiment can be planned with
 * tests, title and hypothesis alone and get the rest through a later update.
 */
const SET_UP = {
  measure: string('What is counted to decide it.'),
  where: string('Where it runs.'),
  by: personArgument('Who runs it.'),
}
/**
 * Keyed by solution and kept beside tests, so a call names only the solutions that differ from
 * normal. If tests holds two solutions and strength has an entry for the first alone, the second
 * counts as normal.
 */
const BEARING = {
  strength: wordMap(
    'How firmly it bears on a solution that it tests, by the id or label of the solution; normal where unsaid.',
    CAUSE_STRENGTHS,
  ),
}

/** Whether a solution works, found out before it is decided. */
export const experimentTools = {
  'experiments.list': {
    tier: 'read',
    description:
      'Lists the experiments that find out whether a solution works: the hypothesis, what is counted, where, by whom and when, the outcome and the result, and the solutions that each tests.',
    inputSchema: fields({
      outcome: word('Only those with this outcome.', EXPERIMENT_OUTCOMES),
      solutionId: string('Only those that test this solution, by id or by its label.'),
    }),
  },
  'experiment.read': {
    tier: 'read',
    description: 'Reads one experiment in full: all that experiments.list says, and its text.',
    inputSchema: fields({ id: EXPERIMENT_ID }, ['id']),
  },
  'experiment.plan': {
    tier: 'write',
    description:
      'Plans an experiment for one or more solutions that are shaped or testing: small and bounded, with a hypothesis that could turn out wrong. Every shaped solution it tests moves on to testing in the same step. experiment.conclude starts it and ends it.',
    inputSchema: fields(
      {
        tests: strings('The solutions it tests, by id or label; at least one.'),
        title: string('What it is, in one line.'),
        hypothesis: string(`${HYPOTHESIS}.`),
        ...SET_UP,
        from: day('When it starts; default today.'),
        to: day('When it is to end.'),
        body: string('In markdown: how it is set up. Left out, it starts from the template.'),
        ...BEARING,
      },
      ['tests', 'title', 'hypothesis'],
    ),
  },
  'experiment.update': {
    tier: 'write',
    description:
      'Corrects an experiment. Only the fields given change; an optional text given blank is taken off. How it ended is said with experiment.conclude.',
    inputSchema: fields(
      {
        id: EXPERIMENT_ID,
        title: string('What it is, in one line; not blank.'),
        hypothesis: string(`${HYPOTHESIS}; not blank.`),
        ...SET_UP,
        from: day('When it starts.'),
        to: day('When it ends.'),
        result: string('What happened.'),
        body: string('Its text, in markdown.'),
        tests: strings('The solutions it tests, by id or label, replacing the list.'),
        ...BEARING,
      },
      ['id'],
    ),
  },
  'experiment.conclude': {
    tier: 'write',
    description:
      'Moves an experiment on one step: from planned to running, then to confirmed, refuted or inconclusive with its result. A concluded one may run again; proofWithdrawn then names the solutions that lose their proof. Conclude only when told the outcome.',
    rules: [
      'confirmed: what the hypothesis says did happen. refuted: it did not. inconclusive: nobody can tell. The people who ran it say which; a result that looks clear to you is not an outcome.',
      'A conclusion needs a result that says what happened, in numbers where there are numbers: in this call, or written before with experiment.update.',
      'It has to run before it is concluded. A running one may go back to planned.',
      'Confirming moves no solution. Once one is confirmed, solution.move takes the solution to proven; after a refutation, the people decide whether to shape it anew, to test it otherwise or to drop it.',
      'When a concluded experiment runs again, tell the person which solutions proofWithdrawn names: they keep their state, and their proof is open again.',
    ],
    inputSchema: fields(
      {
        id: EXPERIMENT_ID,
        outcome: word('The step it moves to.', EXPERIMENT_OUTCOMES),
        result: string('What happened, in numbers where there are numbers; needed to conclude.'),
        to: day('When it ended; default today, never before it started.'),
      },
      ['id', 'outcome'],
    ),
  },
  'experiment.remove': {
    tier: 'write',
    description:
      'Throws an experiment away. Where it was the newest, the next one gets its number. experiment.conclude, which keeps what was learned, is usually the better answer.',
    inputSchema: fields({ id: EXPERIMENT_ID }, ['id']),
  },
} satisfies ToolFamily
