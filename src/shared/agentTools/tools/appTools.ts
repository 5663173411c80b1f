import { pagesKnown, wordsOnPages } from '../../places/pages.ts'
import { CHART_LINES } from '../../places/place.ts'
import { VIEW_KINDS } from '../../vocabulary.ts'
import { boolean, fields, string, word } from '../argumentForms.ts'
import { NO_ARGUMENTS } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** Where the app is, what there is, and moving it. */
export const appTools = {
  'app.current': {
    tier: 'read',
    description:
      'Says where the app is: the open scope (path and name), the view on screen (id, name and kind), the revision, how many scopes the organisation has, and your own state: your client, your driving session, and whether the person pressed Stop. Ask it first. With nothing open it says how to go on.',
    inputSchema: NO_ARGUMENTS,
  },
  'scopes.list': {
    tier: 'read',
    description:
      'Lists the tree of scopes: the path and name of each, which one is open, and the units that serve it, with how their types agree with the type of the scope. A scope holds one model and is named by its path everywhere; the empty path is the organisation.',
    inputSchema: NO_ARGUMENTS,
  },
  'views.list': {
    tier: 'read',
    description:
      "Lists every view of every scope, or of one scope and those under it: boards, sheets, maps, technology landscapes, drawings, organisation charts and Conway maps. Each with its scope, id, name, kind, number of elements, what a drawing is anchored to and points at, and whether it is on its scope's tab or on screen. app.open shows one.",
    inputSchema: fields({
      scope: string('Only this scope and the scopes under it, by path; "" or absent: every scope.'),
      kind: word('Only views of this kind; layer7 is a landscape board.', VIEW_KINDS),
    }),
  },
  'project.current': {
    tier: 'read',
    description:
      'Says in brief what a scope holds: its name, path, description and links, how many elements, connections and decisions there are (its own, and the decisions of the scopes above), its views, the diagram on screen, and the revision that a change may name as ifRevision.',
    inputSchema: NO_ARGUMENTS,
  },
  'rules.read': {
    tier: 'read',
    description:
      'Reads the longer rules. Without about: the topics, and the tools that have rules of their own. A tool whose description ends with (rules.read) has such rules: read them before you first call it.',
    inputSchema: fields({
      about: string("A topic (scope, ifRevision, person, paging, batch or sheet) or a tool's name."),
    }),
  },
  'app.open': {
    tier: 'drive',
    description:
      "Moves the app on the person's screen, as they would with the tree and the tabs, and answers what app.current answers once it is there. It shows what exists and never makes a view: diagram.create does.",
    rules: [
      "Without page and id it opens the scope's canvas, or its home when it has no views. Nothing can be changed on a home: open such a scope with a page, such as decisions, and make its first view with diagram.create.",
      'An id alone is enough: a view, an element, a plan, a decision or a record of the analysis opens on its own page.',
      'A page for a view (board, sheet, map, technology, drawing, chart, conway) needs no id where the scope has one view of that kind; where it has several, the refusal names their ids. The pages plan, element, document, platform and service always need one.',
      'select is for pages that show a view, and for the roadmap; day for every view; colour for sheet and map; focus and lines for chart; group and pair for conway; edit for a drawing, a document or a building block named by id.',
      'The operating model is kept at the organisation, so page operating takes no other scope.',
      'While the person is writing something that is not saved, nothing moves (agent.draftOpen): ask them to save it or to leave it.',
      'arrived is false when the screen did not show it in time. It may still come; app.current says where the app is.',
    ],
    inputSchema: fields({
      scope: string('The scope, by path, "" the organisation; default the scope open.'),
      // Sources bring pages of their own, so these words and the tabs are read anew each time.
      page: {
        type: 'string',
        description: "The page; default the scope's canvas, or its home when it has no views.",
        get enum(): readonly string[] {
          return pagesKnown()
        },
      },
      id: string("The id of what the page is about: a view, a record; on checks the check's key."),
      tab: {
        type: 'string',
        description: 'A tab of the page.',
        get enum(): readonly string[] {
          return wordsOnPages('tabs')
        },
      },
      look: string(
        'What the page looks at within its tab. On operating, tab responsibilities: "part=<group name>", "part=*" or "unit=<unit id>", and "select=<id>" opens an item. On blocks, tab used: "at=<scope path>". On observations: "about=<element id>".',
      ),
      select: string(
        'The id of an element to select on the board, sheet, map, technology landscape, chart or Conway map opened.',
      ),
      field: word('The field of the settings page that gets the focus.', wordsOnPages('fields')),
      day: string(
        "A day, as yyyy-mm-dd, to look at a view on, or today for a view kept on another day. Only in the person's window and read-only while it lasts; nothing is written.",
      ),
      group: string('On a Conway map: the id of the unit type to group by.'),
      pair: string(
        'On a Conway map: two unit ids joined by a comma; the side that nobody owns is left empty.',
      ),
      colour: string(
        "What a sheet is coloured by: coveredBy, who, domains, lifecycle, retiring, aspect:<key> or none. The reader's own choice, written nowhere. A map always shows what covers its functions.",
      ),
      focus: string('On an organisation chart: the id of the unit to focus on.'),
      lines: word(
        'On an organisation chart, the reporting lines drawn: none, those of the person picked, every dotted line, or every departure from the model.',
        CHART_LINES,
      ),
      edit: boolean(
        "Opens a drawing, an element's document or a building block with its text open for writing, where the person may change it. They save or cancel.",
      ),
    }),
  },
  'session.start': {
    tier: 'drive',
    description:
      "Starts a driving session and shows your reason on the person's banner. Calls that move the app or change work start one by themselves, so this is for saying why first. After the person pressed Stop, call it only when they ask you to continue.",
    rules: [
      'The first call that moves the app or changes something starts a session by itself, with a banner that names you. Call this before it when the person should read why you are there.',
      'The person can press Stop on that banner at any time. The call that runs is then refused with agent.stopped, and so is every later one that moves or changes something; reads still answer.',
      'After that, tell them where you got to and wait. Only when they ask you to continue, call session.start: it lifts the stop.',
      'End the session with session.end when you are done. undo with session true takes back all that a session changed, as one step.',
    ],
    inputSchema: fields({ purpose: string('One short sentence that the person reads.') }),
  },
  'session.end': {
    tier: 'drive',
    description:
      'Ends the driving session when you are done: the banner goes, and the person has the app to themselves. Reads go on working, and the next call that drives starts a new session.',
    inputSchema: NO_ARGUMENTS,
  },
} satisfies ToolFamily
