/*
 * Describes, as plain data, the tools that handle observations from first record to removal, with
 * the rules that a caller follows. Two of them prepare others: merge.plan takes the arguments of
 * observation.merge, fromScope aside, plus a kind, and move.plan takes exactly those of
 * observation.move; both are of tier read because they write nothing. The two paths treat links
 * differently, since a merge carries links to causes along where it can and a move cuts them. A
 * repeated sighting goes through observation.seen, so observation.update has no argument for the
 * count.
 */
import { OBSERVATION_IMPACTS, OBSERVATION_TONES } from '../../vocabulary.ts'
import { boolean, day, fields, record, string, strings, word } from '../argumentForms.ts'
import {
  CAUSE_VALUES,
  MERGE_ABSORB,
  MERGE_LINKS,
  MERGE_SURVIVOR,
  OBSERVATION_ID,
  OBSERVATION_VALUES,
  PRINCIPLES_CITED,
} from '../sharedFields.ts'
import { personArgument } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/**
 * Ends without a full stop because its two users complete it: observation.record adds only the
 * stop, and observation.update goes on with the rule for replacing. That rule matters to a caller,
 * since the new list is not added to the old one: an observation about elements a and b that is
 * updated with b alone is then about b only, and an empty list leaves it about nothing, while
 * leaving the argument out keeps both. The filter of the same name in observations.list has its
 * own wording, as it takes a single id and not a list.
 */
const ABOUT = "The elements it is about, by id: the scope's own or its local copies"
/**
 * Stands beside tone in observation.record and observation.update and is required in neither. A
 * boolean covers only two of the tones, so neutral can be said through tone alone, and false is
 * not the same as leaving the argument out: false means problem, whereas a new observation with
 * neither argument gets the default, neutral. Taking this argument away means taking it out of
 * both schemas, and callers that still send true then have to send tone with bright instead.
 * observations.list has no such older form; its filter is tone.
 */
const BRIGHT = boolean('The older form of tone, read for one release: true is bright, false is problem.')
/**
 * Offered under the name id in merge.plan and observation.merge, where it means the record that is
 * folded in; in the other tools of this family id is the observation acted on. With into naming
 * OB-0001 and id naming OB-0002, the first stays and the second becomes history. Because either
 * absorb or id can say what is folded in, neither is in a required list, and requiring absorb
 * would shut out calls in the older form. observation.merge also pairs id with fromScope, which
 * merge.plan does not take.
 */
const ONE_TO_ABSORB = string('The older name for a single record in absorb.')
/**
 * Used for the argument to in both move.plan and observation.move, whose schemas are the same, so
 * the arguments of the plan can be passed on to the move unchanged. It is required in both: even a
 * move to the organisation has to name its target, and leaving it out is no shorthand for that.
 * Only the arguments carry over, as the move looks at everything again, so a plan that met no
 * refusal does not promise that the move meets none. The way back is another observation.move with
 * the earlier scope as its target.
 */
const TARGET = string('The path of the scope it goes to; "" the organisation.')
/**
 * Written as a whole rule with its own full stop, since it stands first in the rules of both
 * observation.record and observation.update: a correction must not turn a fact into a reading of
 * it either. It can split one remark into three records. Told that a printer stops every Monday
 * because its driver is old and should be replaced, a caller records the stopping as the
 * observation, the old driver as the cause and the replacement as the solution. The tools it names
 * are only words in a string, so renaming one means changing this text by hand.
 */
const FACTS =
  'Only facts: what was seen, the evidence, and who or what it affected. Why it happens is a cause (cause.add), and what to do about it a solution (solution.propose). Split what the person tells you in one breath, and say which went where.'

/** What was seen: facts, with where, when and by whom. */
export const observationTools = {
  'observations.list': {
    tier: 'read',
    description:
      "Lists a scope's observations, facts that somebody saw, each with its label, title, date, where it was seen, what it is about, who saw it, impact, tone, how often it was seen, and the causes that explain it. Those merged into another or archived are left out unless asked for. Look here before you record one: the same thing seen again is observation.seen.",
    inputSchema: fields({
      impact: word('Only those of this impact.', OBSERVATION_IMPACTS),
      tone: word('Only those of this tone. A bright one is something that works.', OBSERVATION_TONES),
      recordedBy: word('me: only those that the person you act for recorded.', ['me']),
      about: string('Only those about this element, by id.'),
      analysed: boolean('True: only those that a cause explains. False: only those that none does.'),
      includeMerged: boolean('Also those merged into another or moved to another scope.'),
      includeArchived: boolean('Also the archived ones.'),
      below: boolean('Also the observations of every scope below, each with its scope.'),
    }),
  },
  'observation.read': {
    tier: 'read',
    description:
      'Reads one observation in full: all that observations.list says, its text and its dated history.',
    inputSchema: fields({ id: OBSERVATION_ID }, ['id']),
  },
  'merge.plan': {
    tier: 'read',
    description:
      'Says what observation.merge or cause.merge would do, and writes nothing: the one that stays, those folded in, the refusal it would meet, the scopes it would write, the comments that go along, and every link with its key, where it would land, and why it may not move. Ask it before you merge, with the arguments of the merge.',
    inputSchema: fields(
      {
        kind: word('What is merged.', ['observation', 'cause']),
        ...MERGE_SURVIVOR,
        absorb: MERGE_ABSORB('record', 'OB-, CA- or RC-'),
        values: record(
          'What the one that stays says afterwards. where, by, impact and date are for observations, state and root for causes.',
          { ...OBSERVATION_VALUES, ...CAUSE_VALUES, title: string('Its title; not blank.') },
        ),
        links: MERGE_LINKS,
        id: ONE_TO_ABSORB,
      },
      ['kind', 'into'],
    ),
  },
  'move.plan': {
    tier: 'read',
    description:
      'Says what observation.move would do, and writes nothing: the label the observation would have there, the scopes it would write, the comments that go along, the links it would cut or restore, and the refusal it would meet.',
    rules: [
      'A move cuts every link that explains the observation, since a cause explains observations of its own scope only. cut lists them, each with its cause and the solutions behind it: tell the person before you move anything.',
      'An observation that goes back to a scope it came from takes up its old label there, and restored lists the links that come back with it.',
      'With refused set, why says what stands in the way and what to do. Nothing is kept between the plan and the move: the move looks at everything again.',
    ],
    inputSchema: fields({ id: OBSERVATION_ID, to: TARGET }, ['id', 'to']),
  },
  'observation.record': {
    tier: 'write',
    description:
      'Writes down something that was seen: a fact in neutral words, with where and by whom. The same thing seen again is observation.seen. Who recorded it is never an argument: it is the person you act for.',
    rules: [
      FACTS,
      'Where and by whom are required: ask rather than guess. where is prose, such as a system, a desk or a job, and about names the elements.',
      'Look in observations.list first. What is there already is seen again (observation.seen), and what was written down twice is merged (observation.merge).',
      'impact is how much it matters to whoever it affected, minor unless somebody said more. tone is neutral unless it is a problem or a bright spot, which is something that works and is worth spreading.',
      'Ask principles.suggest which principles it touches. It cites them with the stance holds, unless you say that one chafes or was missing.',
    ],
    inputSchema: fields(
      {
        title: string(
          'What was seen, in a few neutral words, with no cause and no fix in it. Under 80 characters it reads whole on the map; the rest belongs in the body.',
        ),
        body: string(
          'In markdown: what was seen, the evidence, and who or what it affected. Facts only. Left out, it starts from the template.',
        ),
        where: string('Where it was seen, in prose and not an id.'),
        about: strings(`${ABOUT}.`),
        by: personArgument('Who saw it or wrote it down.'),
        date: day('When it was seen; default today, never in the future.'),
        impact: word(
          'How much it matters to whoever it affected, not how sure anyone is; default minor.',
          OBSERVATION_IMPACTS,
        ),
        tone: word(
          'Default neutral. bright is something that works; it is analysed the same way, and its causes are what make it work.',
          OBSERVATION_TONES,
        ),
        bright: BRIGHT,
        principles: PRINCIPLES_CITED,
      },
      ['title', 'where', 'by'],
    ),
  },
  'observation.update': {
    tier: 'write',
    description:
      'Corrects an observation, which stays a fact: a reading of it belongs in a cause. Only the fields given change, and who recorded it stays. Another sighting is observation.seen, and closing it is observation.archive.',
    rules: [
      FACTS,
      'title, where and by may be corrected and never blanked. about replaces the list.',
      'How often it was seen changes only through observation.seen and observation.merge.',
      'With only id and principles the record stays as it is and cites them; principle.uncite takes a citation back.',
    ],
    inputSchema: fields(
      {
        id: OBSERVATION_ID,
        title: string('What was seen, in a few neutral words; not blank.'),
        body: string('In markdown: what was seen, the evidence, and who or what it affected.'),
        where: string('Where it was seen; not blank.'),
        about: strings(`${ABOUT}, replacing the list; an empty list takes them off.`),
        by: personArgument('Who saw it; not blank.'),
        date: day('When it was first seen; never in the future.'),
        impact: word('How much it matters to whoever it affected.', OBSERVATION_IMPACTS),
        tone: word('bright is something that works.', OBSERVATION_TONES),
        bright: BRIGHT,
        principles: PRINCIPLES_CITED,
      },
      ['id'],
    ),
  },
  'observation.seen': {
    tier: 'write',
    description:
      'Says that the same thing was seen again: its count goes up by one, and the day is kept in its history.',
    inputSchema: fields(
      {
        id: OBSERVATION_ID,
        date: day('When; default today, never in the future and never before it was first seen.'),
        note: string('A word about this sighting, kept beside the day.'),
      },
      ['id'],
    ),
  },
  'observation.archive': {
    tier: 'write',
    description:
      'Closes an observation that was fixed, addressed or no longer matters, or with restore brings one back. It stays as history, out of the analysis; nothing is deleted. Archive what has stopped being seen, not what nobody has explained yet: an unexplained observation wants a cause.',
    inputSchema: fields(
      {
        id: OBSERVATION_ID,
        note: string('Why, kept in its history.'),
        restore: boolean('Brings an archived one back.'),
      },
      ['id'],
    ),
  },
  'observation.note': {
    tier: 'write',
    description:
      'Says that an observation was read and wants no cause, so it no longer waits for one; with takeBack it waits again. Only when the person said so.',
    rules: [
      'Noted is not closed: the observation still counts and can be seen again. observation.archive closes one that has stopped being seen.',
      'Whether something deserves an explanation is for the people doing the analysis to say. Ask them, and pass on their reason.',
      'A cause that explains it later may still be linked with cause.link.',
    ],
    inputSchema: fields(
      {
        id: OBSERVATION_ID,
        reason: string('Why it wants no cause, as the person said it.'),
        takeBack: boolean('Puts it back among those that wait for a cause.'),
      },
      ['id'],
    ),
  },
  'observation.merge': {
    tier: 'write',
    description:
      'Folds observations of the same thing into one that stays. The others stay as history, and their links move where the tree of scopes allows it. Ask merge.plan first.',
    rules: [
      'Merge what is one thing seen or written down more than once, not what merely has one cause: two facts with one cause stay two observations.',
      'values says how the one that stays reads afterwards; a field left out stays as it is. Take the best of all of them: the clearest title, the earliest date, and a body with what the others add.',
      'Links to causes go along unless links says move false for one. A link that the tree forbids stays behind, and the answer says why.',
      'The records may live in different scopes. Each scope is written, or none is; where the app can write only the scope open, such a merge is refused. Undo does not take back a merge that writes another scope, and after one that leaves the open scope alone it takes back the step before.',
      'A bright spot and a problem are never merged; neutral merges with either. An archived observation is not merged either.',
    ],
    inputSchema: fields(
      {
        ...MERGE_SURVIVOR,
        absorb: MERGE_ABSORB('observation', 'OB-'),
        values: record(
          'What the one that stays says afterwards; a field left out stays.',
          OBSERVATION_VALUES,
        ),
        links: MERGE_LINKS,
        id: ONE_TO_ABSORB,
        fromScope: string(
          'With id, the older way to fold in an observation of a scope below, by the path of that scope; only the scope open is written.',
        ),
      },
      ['into'],
    ),
  },
  'observation.move': {
    tier: 'write',
    description:
      'Moves an observation of the scope open to the scope it belongs in. It is the same record with a new label there, and a mark stays here. Every link that explains it is cut: move.plan says which, so ask it first. Answers the new label and the links cut.',
    rules: [
      'It is for an observation that was recorded in the wrong scope. One that merely concerns a scope above stays where it is: a scope reads the observations of every scope below it.',
      'Tell the person which links move.plan says will be cut, and move only when they agree. Causes of the new scope can explain it afterwards, with cause.link there.',
      'Its comments and the principles it cites go along.',
      'A move writes two scopes or none, so it is not part of a batch or a script, and undo does not take it back: move it back instead, which restores its label and its links.',
    ],
    inputSchema: fields({ id: OBSERVATION_ID, to: TARGET }, ['id', 'to']),
  },
  'observation.remove': {
    tier: 'write',
    description:
      'Throws an observation away, with every link that a cause had to it. Where it was the newest, the next one gets its number. For one written down twice, observation.merge is usually the better answer.',
    inputSchema: fields({ id: OBSERVATION_ID }, ['id']),
  },
} satisfies ToolFamily
