import { DECISION_STATUSES } from '../../vocabulary.ts'
import { day, fields, string, strings, word } from '../argumentForms.ts'
import { DECISION_ID, PRINCIPLES_CITED, PROPOSED_BY, SIGNERS, SUPERSEDES } from '../sharedFields.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** Architecture decision records. */
export const decisionTools = {
  'decisions.list': {
    tier: 'read',
    description:
      "Lists the decision records that hold for a scope, each with its label and status: those of the scopes above it, which hold here too, the scope's own, and those of each application.",
    inputSchema: fields({
      subjectId: string(
        'Only the records about this element, by id; those of the scopes above are left out.',
      ),
    }),
  },
  'decision.read': {
    tier: 'read',
    description:
      'Reads one decision record in full, of the scope or of one above it: its text, status, signers and label, and whether it is about the landscape or one application. Read what was decided before you propose to change it.',
    inputSchema: fields({ id: DECISION_ID }, ['id']),
  },
  'decision.propose': {
    tier: 'write',
    description:
      'Adds a decision record, as proposed, and answers its id and its label. A record is about one application at most — that is its scope, not a list of elements. Ask principles.suggest first which principles it touches.',
    rules: [
      'The body keeps the headings of the template. To be accepted, it needs the context, at least two options, an outcome that names one of them, and a consequence: write what people said, and ask for what is missing.',
      'Without subjectId the record is about the scope itself.',
      'signers are the people it is put to. Give a verdict only when that person said it.',
      'supersedes names accepted records of this scope; they are superseded on the day this one is accepted.',
      'A principle is supported unless you say that the record deviates from it. A departure needs its reason, and is possible only from a flexible principle.',
      'What follows from a solution is proposed with solution.decide, and what follows from an evaluation with evaluation.propose: both draft the context.',
    ],
    inputSchema: fields(
      {
        title: string('What was decided.'),
        body: string(
          'The record as MADR markdown; left out, it starts from the template. Title, status, date and signers are fields, not text.',
        ),
        subjectId: string(
          'The id of the element it is about: an application, a capability, a journey step; absent: the scope itself.',
        ),
        applicationId: string('The older name of subjectId.'),
        signers: SIGNERS,
        planIds: strings('The plans that rest on the decision, by id; each is linked to it.'),
        supersedes: SUPERSEDES,
        proposedBy: PROPOSED_BY,
        principles: PRINCIPLES_CITED,
      },
      ['title'],
    ),
  },
  'decision.update': {
    tier: 'write',
    description:
      "Corrects a decision record that is still proposed or reviewing; only the fields given change. Accepted, rejected and superseded records are locked; a group's records are changed on their page.",
    rules: [
      'A record that was accepted, rejected or superseded is not rewritten: propose a new one that supersedes it. One of a scope above is changed there.',
      'signers and supersedes are whole lists, so send what is to stay as well. Give a verdict only when that person said it.',
      'Null takes proposedBy off.',
      'With only id and principles the record stays as it is and cites them; principle.uncite takes a citation back.',
    ],
    inputSchema: fields(
      {
        id: DECISION_ID,
        title: string('What was decided.'),
        body: string('The record as MADR markdown.'),
        date: day(
          'The day that the record carries until its next move, which gives it the day of that move.',
        ),
        signers: SIGNERS,
        supersedes: SUPERSEDES,
        proposedBy: PROPOSED_BY,
        principles: PRINCIPLES_CITED,
      },
      ['id'],
    ),
  },
  'decision.transition': {
    tier: 'write',
    description:
      'Moves a decision record to its next status: from proposed to reviewing, then to accepted or rejected, and from accepted to superseded by a successor. A refusal names what is still missing. Accept or reject only when a person says so; a record that has ended is locked.',
    rules: [
      'proposed goes to reviewing, or to rejected when it is withdrawn; reviewing to accepted, to rejected, or back to proposed; accepted to superseded. Rejected and superseded are final.',
      'To accepted it needs the context, at least two options, an outcome that names one of them, a consequence, an approval and no rejection among its signers, and every record that it supersedes still accepted. Write what is missing with decision.update, from what people said.',
      'Each move gives the record the day on which it is made. When something was decided earlier, signedAt of its signers says so: write it before you accept the record, which locks it.',
      'Accepting it also supersedes the records that it names in supersedes, and marks the option of an evaluation as chosen where the record came from one.',
      'superseded needs supersededBy, an accepted record of the same scope.',
      'A warning in the answer says that the only approval is from the person who proposed it. It is allowed; tell the person.',
    ],
    inputSchema: fields(
      {
        id: DECISION_ID,
        status: word('The status it goes to.', DECISION_STATUSES),
        supersededBy: string('For superseded: the accepted record that replaces it, by id or by label.'),
        reason: string(
          'For rejected: why. Needed to withdraw a proposal, and to reject one that no signer rejected.',
        ),
      },
      ['id', 'status'],
    ),
  },
  'decision.remove': {
    tier: 'write',
    description:
      'Throws away a decision record that is still proposed or reviewing. A locked one stays. Where it was the newest, the next one gets its number.',
    inputSchema: fields({ id: DECISION_ID }, ['id']),
  },
} satisfies ToolFamily
