import {
  CITATION_STANCES,
  PRINCIPLE_REGIMES,
  PRINCIPLE_RELATION_KINDS,
  PRINCIPLE_STATUSES,
} from '../../vocabulary.ts'
import { boolean, fields, integer, record, records, string, strings, word } from '../argumentForms.ts'
import { ASPECT_FIELDS, PRINCIPLE_REF } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { CITING_KINDS } from '../wordLists.ts'

const REGIME = word('fixed: kept to always. flexible: weighed each time, the default.', PRINCIPLE_REGIMES)

const SAID = {
  rationale: string('Why, in markdown.'),
  implications: string('What follows from it, in markdown.'),
  question: string('What a candidate asks.'),
  keywords: strings('Words it is found by besides its own, replacing the list.'),
}

const RELATION = fields(
  {
    id: ID('principle that says it'),
    kind: word(
      'tension: the two pull apart. refines: this one makes the other more precise.',
      PRINCIPLE_RELATION_KINDS,
    ),
    to: PRINCIPLE_REF,
  },
  ['id', 'kind', 'to'],
)

const citing = (what: string) =>
  record(what, { kind: word('A plan is a transition.', CITING_KINDS), id: string('Its id.') }, ['kind', 'id'])

const ASPECT_OF = { principle: ID('principle') }
const ASPECT_NUMBER = { number: integer('The number of the aspect.', { minimum: 1 }) }

/** Principles, their aspects and groups, and the records that cite them. */
export const principleTools = {
  'principles.list': {
    tier: 'read',
    description:
      'Lists principles: with scope, those in force there, each with the scope that keeps it and why it applies; without, those that every scope keeps, with its groups and their ids. A principle holds in the scope that keeps it and all under it, and a topic brings its own to the scopes it is relevant to.',
    inputSchema: fields({
      scope: string('The scope, by path; "" the organisation.'),
      own: boolean('With scope: only what that scope keeps itself, with its groups.'),
    }),
  },
  'principle.read': {
    tier: 'read',
    description:
      'Reads one principle in full: its aspects, relations and history, and every record of any scope that cites it, with the id of each citation.',
    inputSchema: fields(
      {
        id: ID('principle'),
        scope: string(
          'The path of the scope that keeps it, "" the organisation; absent: looked for in the scope open, then in every other.',
        ),
      },
      ['id'],
    ),
  },
  'principles.suggest': {
    tier: 'read',
    description:
      'Finds the principles in force that a text touches, with the words that matched and why. Ask it before you propose a decision, record an observation or change a design, and cite what applies.',
    inputSchema: fields(
      {
        text: string('What is being written.'),
        about: citing('The record it is for; what it cites already is left out.'),
        limit: integer('The most suggestions; default 5.'),
        scope: string('The scope it is written in, by path, "" the organisation; default the scope open.'),
      },
      ['text'],
    ),
  },
  'principle.add': {
    tier: 'write',
    description:
      'Proposes a principle: a title, a statement and at least one aspect. It holds in this scope, in every scope under it, and wherever a topic that keeps it is relevant. It is a candidate; accepted only where the person said it is.',
    inputSchema: fields(
      {
        title: string('A few words to call it by.'),
        statement: string('What it says, in markdown.'),
        aspects: strings('What it claims, one by one and in order; at least one.'),
        regime: REGIME,
        status: word('Default candidate.', ['candidate', 'accepted']),
        ...SAID,
        groups: strings('The groups it is in, by name; one that the scope lacks is made in the same step.'),
      },
      ['title', 'statement', 'aspects'],
    ),
  },
  'principle.update': {
    tier: 'write',
    description:
      "Changes a principle; only the fields given change, and a list replaces the list. An accepted principle's statement or aspects changed needs note. Aspects have tools of their own: aspect.add, aspect.update and aspect.remove.",
    rules: [
      'A principle that was accepted reads as people agreed on it. Ask why it changes, and give their reason in note; it is kept with the day.',
      'Accept or retire one only where the person said so. A retired principle stays and is cited no more.',
      'groups are named; one that the scope lacks is made in the same step. keywords and groups replace their lists.',
      'It is changed in the scope that keeps it, which principles.list names.',
    ],
    inputSchema: fields(
      {
        id: ID('principle'),
        title: string('A few words to call it by.'),
        statement: string('What it says, in markdown.'),
        regime: REGIME,
        status: word('Accepted or retired only where the person said so.', PRINCIPLE_STATUSES),
        ...SAID,
        groups: strings('The groups it is in, by name, replacing the list.'),
        note: string("Why an accepted principle's words change."),
      },
      ['id'],
    ),
  },
  'principle.remove': {
    tier: 'write',
    description:
      'Removes a principle with its comments, while nothing in any scope cites it. One that has been used is retired with principle.update instead.',
    inputSchema: fields({ id: ID('principle') }, ['id']),
  },
  'principle.merge': {
    tier: 'write',
    description:
      "Folds principles of this scope into one of them: their aspects follow its own under new numbers, with their groups, relations, keywords, comments and this scope's citations. The absorbed ones stay as history. citedElsewhere in the answer names citations that other scopes keep, which are theirs to change.",
    inputSchema: fields(
      {
        into: ID('principle that stays'),
        from: strings('The ids of the principles that are absorbed.'),
      },
      ['into', 'from'],
    ),
  },
  'principle.relate': {
    tier: 'write',
    description:
      'Says that a principle is in tension with another, or refines one, here or in a scope above. It is said on one and shown on both.',
    inputSchema: RELATION,
  },
  'principle.unrelate': {
    tier: 'write',
    description: 'Takes back what principle.relate said, with the same arguments.',
    inputSchema: RELATION,
  },
  'principleGroups.set': {
    tier: 'write',
    description:
      "Sets the scope's groups of principles, whole and in order; so groups are made, renamed, ordered and removed. A group left out is removed and taken off its principles; no principle goes. principles.list with scope and own answers the groups there are.",
    inputSchema: fields(
      {
        groups: records(
          'Every group, in order.',
          {
            id: string(
              'Keeps the group of this id, under the name given; absent: the group of that name, or a new one.',
            ),
            name: string('Its name.'),
            description: string('What it gathers.'),
          },
          ['name'],
        ),
      },
      ['groups'],
    ),
  },
  'aspect.add': {
    tier: 'write',
    description:
      'Adds an aspect to a principle. It gets the next number, never one used before. On an accepted principle it sharpens what was agreed and needs note.',
    inputSchema: fields({ ...ASPECT_OF, text: string('What the aspect claims.'), ...ASPECT_FIELDS }, [
      'principle',
      'text',
    ]),
  },
  'aspect.update': {
    tier: 'write',
    description:
      'Changes an aspect of a principle; only the fields given change. On an accepted principle other words or another nature sharpen what was agreed and need note.',
    inputSchema: fields(
      { ...ASPECT_OF, ...ASPECT_NUMBER, text: string('What the aspect claims.'), ...ASPECT_FIELDS },
      ['principle', 'number'],
    ),
  },
  'aspect.remove': {
    tier: 'write',
    description:
      'Removes an aspect of a principle; its number stays taken. A principle keeps at least one. On an accepted principle it needs note.',
    inputSchema: fields({ ...ASPECT_OF, ...ASPECT_NUMBER, note: ASPECT_FIELDS.note }, [
      'principle',
      'number',
    ]),
  },
  'citation.add': {
    tier: 'write',
    description:
      'Lets a record of the open scope cite a principle in force there. A decision, solution, plan or element supports it, and a decision may deviate from it; an observation says that it holds, chafes or was missing.',
    inputSchema: fields(
      {
        about: citing('The record that cites.'),
        principle: PRINCIPLE_REF,
        aspect: integer('One aspect of it, by number; absent: the whole principle.', { minimum: 1 }),
        stance: word('How the record stands to the principle.', CITATION_STANCES),
        reason: string('Why; required when the stance is deviates.'),
      },
      ['about', 'principle', 'stance'],
    ),
  },
  'principle.uncite': {
    tier: 'write',
    description: 'Takes a citation back: the record no longer says anything about the principle.',
    inputSchema: fields({ id: string('The id of the citation, from principle.read.') }, ['id']),
  },
} satisfies ToolFamily
