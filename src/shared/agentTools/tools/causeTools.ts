import { CAUSE_STRENGTHS } from '../../vocabulary.ts'
import { boolean, fields, record, records, string, word } from '../argumentForms.ts'
import { CAUSE_ID, CAUSE_VALUES, MERGE_ABSORB, MERGE_LINKS, MERGE_SURVIVOR } from '../sharedFields.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { CAUSE_STATES } from '../wordLists.ts'

const TITLE = string('The cause, as one sentence; not blank.')
const BODY = 'In markdown: why its authors think so, and how to verify it.'
const STATE = word(
  'verified only when a person says that it was checked, and only with both headings of the body filled in.',
  CAUSE_STATES,
)
const STRENGTH = word('How strongly the cause explains it; default normal.', CAUSE_STRENGTHS)
const EXPLAINED = {
  explains: string('What it explains, by id or by its label: an observation or a cause.'),
  explainsScope: string('The path of the scope below that this cause lives in; absent: this scope.'),
}

const VERIFIED =
  'A cause is assumed until a person has checked it. For verified, the body must say under the two headings of its template why the team thinks so and what confirmed it, with the day: ask the person, and write it in the same call.'
const ROOT =
  'A root cause ends the chain, and only the people doing the analysis say which one it is. One that nothing explains yet is an open end, not a root. Never make a cause a root cause, or a root cause a cause again, on your own judgement.'
const REACH =
  "A cause explains observations and shallower causes of its own scope, and causes of the scopes below. It never explains a root cause, itself, a cause that leads back to it, a cause of a scope above or beside its own, or another scope's observation."

/** Why it happens: causes, down to the root causes that solutions address. */
export const causeTools = {
  'causes.list': {
    tier: 'read',
    description:
      "Lists a scope's causes, which say why something observed happens, each with its label (CA-, a root cause RC-), its title, whether it is assumed or verified, what it explains and what explains it. Solutions address root causes only.",
    inputSchema: fields({
      state: word('Only those in this state.', CAUSE_STATES),
      root: boolean('True: only root causes.'),
      includeMerged: boolean('Also those merged into another.'),
    }),
  },
  'cause.read': {
    tier: 'read',
    description: 'Reads one cause in full: all that causes.list says, its text and its dated history.',
    inputSchema: fields({ id: CAUSE_ID }, ['id']),
  },
  'cause.add': {
    tier: 'write',
    description:
      'Says what lies behind observations or other causes: a new cause, assumed unless a person checked it, linked to what it explains in the same step. Look in causes.list first; a cause that is there already is linked with cause.link.',
    rules: [
      'Ask why of what was observed, and then why again of each answer: every answer is a cause that explains the one before.',
      VERIFIED,
      ROOT,
      REACH,
      'Write one reason in each cause. Two reasons for one observation are two causes, each with its strength.',
    ],
    inputSchema: fields(
      {
        title: TITLE,
        body: string(`${BODY} Left out, it starts from the template.`),
        state: STATE,
        root: boolean('A root cause, labelled RC-: only when a person said so, never on your own judgement.'),
        explains: records(
          'What it explains: observations or shallower causes of this scope, or causes of a scope below that are no root causes.',
          {
            id: string('The observation or the cause, by id or by its label.'),
            scope: string('The path of the scope below, for one of its causes.'),
            strength: STRENGTH,
          },
          ['id'],
        ),
      },
      ['title'],
    ),
  },
  'cause.update': {
    tier: 'write',
    description:
      'Corrects a cause: its title, its text, its state, or whether it is a root cause. Verified and root only when a person said so. A refusal names what stands in the way.',
    rules: [
      VERIFIED,
      ROOT,
      'A cause that another one explains cannot become a root cause: unlink that one first (cause.unlink), or make it the root cause instead.',
      'A root cause that a solution addresses cannot become a cause again: the solution has to address another root cause first (solution.address, then solution.unaddress).',
    ],
    inputSchema: fields(
      {
        id: CAUSE_ID,
        title: TITLE,
        body: string(BODY),
        state: STATE,
        root: boolean('True makes it a root cause, false a cause again; only when a person said so.'),
      },
      ['id'],
    ),
  },
  'cause.link': {
    tier: 'write',
    description:
      'Says that a cause explains an observation or a shallower cause of this scope, or a cause of a scope below. Linking the same two again changes the strength.',
    rules: [
      REACH,
      'Something observed in a scope below is explained by a cause of that scope; the cause here then explains that cause, with explainsScope.',
      'Say strong or weak only where the people doing the analysis did.',
    ],
    inputSchema: fields({ id: CAUSE_ID, ...EXPLAINED, strength: STRENGTH }, ['id', 'explains']),
  },
  'cause.unlink': {
    tier: 'write',
    description: 'Says that a cause no longer explains something. Both records stay.',
    inputSchema: fields({ id: CAUSE_ID, ...EXPLAINED }, ['id', 'explains']),
  },
  'cause.remove': {
    tier: 'write',
    description:
      'Throws a cause away, with every link from it and to it. Where it was the newest, the next one gets its number. For one said twice, cause.merge is the better answer.',
    inputSchema: fields({ id: CAUSE_ID }, ['id']),
  },
  'cause.merge': {
    tier: 'write',
    description:
      'Folds causes that say the same thing into one that stays. The others stay as history, and their links move where the tree of scopes allows it. Ask merge.plan first.',
    rules: [
      'Merge what is one reason in two wordings. A reason behind another reason is linked with cause.link instead.',
      'values says how the one that stays reads afterwards; a field left out stays as it is. It is verified, or a root cause, only where a person said so of the merged cause, and verified needs the evidence in the body.',
      'Links go along in both directions, and so do the solutions that address an absorbed cause, unless links says move false for one. A link that the tree forbids stays behind, and the answer says why.',
      'The causes may live in different scopes. Each scope is written, or none is; where the app can write only the scope open, such a merge is refused. Undo does not take back a merge that writes another scope, and after one that leaves the open scope alone it takes back the step before.',
    ],
    inputSchema: fields(
      {
        ...MERGE_SURVIVOR,
        absorb: MERGE_ABSORB('cause', 'CA- or RC-'),
        values: record('What the one that stays says afterwards; a field left out stays.', CAUSE_VALUES),
        links: MERGE_LINKS,
      },
      ['into', 'absorb'],
    ),
  },
} satisfies ToolFamily
