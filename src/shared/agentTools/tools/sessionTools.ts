import { boolean, fields, integer, openRecord, records, string, word, words } from '../argumentForms.ts'
import { COMMENT_ABOUT } from '../sharedFields.ts'
import { NO_ARGUMENTS } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { SEARCH_HIT_KINDS } from '../wordLists.ts'

/** Reading across a scope, and keeping and taking back its changes. */
export const sessionTools = {
  search: {
    tier: 'read',
    description:
      "Searches every kind of record of a scope at once. Every word must occur; case and accents do not matter. Each hit says its kind, id, title, label, status and a snippet, and the scope's path where another scope keeps it.",
    rules: [
      'Every word must occur in the same record, in any order.',
      'It also finds the decisions of the scopes above, and the observations, causes, solutions, experiments and initiatives of the scopes below. A hit with scopePath is kept by that scope: read it with scope set to that path.',
      'Hits come kind by kind, at most limit of each, and those whose title begins with the query come first. So their number says nothing about how many there are; for that, ask the list of the kind.',
      'A snippet is a piece of the text around the first word found. Read the record before you rely on it.',
    ],
    inputSchema: fields(
      {
        query: string('The words to find.'),
        limit: integer('The most hits of each kind; default 8.', { minimum: 1, maximum: 100 }),
        kinds: words('Only these kinds; default every kind. adr is a decision.', SEARCH_HIT_KINDS),
      },
      ['query'],
    ),
  },
  'references.list': {
    tier: 'read',
    description:
      "Lists what a description or a decision's body may refer to: views, elements, the principles in force and their aspects, building blocks, evaluations, decisions and observations. Each with its kind, its label and the markdown that refers to it. Write a reference with exactly that markdown: it is drawn from the record each time it is read, so it never goes stale.",
    inputSchema: fields({ query: string('Only the references that match these words.') }),
  },
  'project.export': {
    tier: 'read',
    description:
      'Answers a whole scope at once, to compare it with a document. It is long: for single facts, the lists and search cost less.',
    inputSchema: fields({
      format: word(
        'markdown: one document with a table for each kind of record, the default. json: what the working file holds.',
        ['json', 'markdown'],
      ),
    }),
  },
  'images.list': {
    tier: 'read',
    description:
      'Lists the pictures that the open scope keeps for its documents: the name of each, the reference that shows it in a document ("image:<name>"), its size and the documents that show it.',
    inputSchema: NO_ARGUMENTS,
  },
  'activity.list': {
    tier: 'read',
    description:
      'Lists the steps taken in the open scope since it was opened, newest first: when, by whom (the person, an agent or somebody else) and what. Also says the revision. For the history of one record ask changes.list.',
    inputSchema: NO_ARGUMENTS,
  },
  'changes.list': {
    tier: 'read',
    description:
      "Lists the changes to one record, newest first: when, who, through which client, and what each did to it. One entry may hold several changes. kept is false where the scope's storage keeps no history.",
    inputSchema: fields({ about: COMMENT_ABOUT }, ['about']),
  },
  'project.save': {
    tier: 'write',
    description:
      'Writes the open scope to where it is kept now, and answers the revision. The app saves by itself at the next idle moment, so call it only when something outside the app is about to read the work.',
    inputSchema: NO_ARGUMENTS,
  },
  undo: {
    tier: 'write',
    description:
      "Takes back the newest step or several, while the newest is an agent's, and answers what was undone. Agents in one window share a history, so that it may be another one's step. A person's step stops it, and is theirs to undo.",
    inputSchema: fields({
      steps: integer('How many steps; default 1.', { minimum: 1, maximum: 200 }),
      session: boolean(
        "Takes back every step of this driving session as one, while they are the newest; anybody else's step on top refuses it. Not together with steps.",
      ),
    }),
  },
  batch: {
    tier: 'write',
    description:
      'Makes several changes as one undo step, all or nothing. Each step is built on the model that the steps before it left, and may use what they answered, such as the id of an element just added. At most 200 steps. (rules.read batch)',
    inputSchema: fields(
      {
        steps: records(
          'The changes, in order.',
          {
            tool: string('The tool, by name: one that changes the open scope or places cards.'),
            args: openRecord(
              'Its arguments. Any value may be a reference to an earlier answer: {"$ref": "steps[n].field"}, n counted from 0.',
            ),
          },
          ['tool'],
        ),
        dryRun: boolean('Builds and checks every step and answers what would land; lands nothing.'),
      },
      ['steps'],
    ),
  },
  'image.upload': {
    tier: 'write',
    description:
      "Puts a picture in the scope's library and answers its name and the markdown that shows it. PNG, JPEG, SVG or WebP, under 2 MB. It is no undo step.",
    rules: [
      'data is base64 without spaces or line breaks, or a whole "data:" URL. With plain base64, say type.',
      'name becomes the words that stand for the picture where it cannot be seen, so say what it shows.',
      'Write the markdown that is answered into a description, or into the body of a decision or a plan. For the poster of a sheet, images.list says the content address that posterItem.add takes.',
      'Look in images.list first: a picture that is there already need not be uploaded again.',
    ],
    inputSchema: fields(
      {
        name: string('What to call it; the file name comes from it.'),
        data: string('The bytes as base64, or a "data:" URL that carries them.'),
        type: word('Needed unless data is a "data:" URL.', [
          'image/png',
          'image/jpeg',
          'image/svg+xml',
          'image/webp',
        ]),
      },
      ['name', 'data'],
    ),
  },
} satisfies ToolFamily
