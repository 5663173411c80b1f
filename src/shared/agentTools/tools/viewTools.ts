import { VIEW_KINDS } from '../../vocabulary.ts'
import {
  boolean,
  day,
  fields,
  integer,
  number,
  openRecord,
  record,
  string,
  strings,
  word,
} from '../argumentForms.ts'
import { ID, NO_ARGUMENTS } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

/** Views, and what a person sees on them. */
export const viewTools = {
  'diagrams.list': {
    tier: 'read',
    description:
      "Lists a scope's views: the id, name and kind of each, how many elements it holds, the application that a container view is about, what a drawing is anchored to and points at, and which one is on screen. views.list does so for every scope.",
    inputSchema: NO_ARGUMENTS,
  },
  'diagram.create': {
    tier: 'write',
    description: 'Adds a view, switches the app to it and answers its id.',
    rules: [
      'Look in views.list first, and open with app.open what is there already. A container view exists once for each application; asked for again, that one is answered.',
      'A landscape board shows cards that are placed one by one: element.add, element.draw and placeNextTo. A container view is laid out by itself with what the application has.',
      'A sheet, a map, a technology landscape, a chart and a Conway map are laid out from the model. diagram.update says what they are of, and nothing is drawn on them.',
      'A drawing is free: write its XML with diagram.update.',
    ],
    inputSchema: fields(
      {
        kind: word(
          'layer7: a landscape board. container: the containers of one application (C4). sheet: a business architecture sheet. map: an enterprise map. technology: a technology landscape. drawing: a free drawing. chart: an organisation chart. conway: a Conway map, units against applications.',
          VIEW_KINDS,
        ),
        name: string('Its name; every kind but a container view takes one.'),
        applicationId: string('For a container view: the id of the application it is about.'),
        elementId: string('For a drawing: the id of the element it is anchored to, if any.'),
        level: word('For a drawing: the C4 level it shows.', ['context', 'container', 'component']),
      },
      ['kind'],
    ),
  },
  'diagram.update': {
    tier: 'write',
    description:
      "Changes what a view is of and how it is laid out. Only the fields given change; a list replaces the list, and null clears. Each field says which kinds of view take it. Where a card sits is element.place's.",
    rules: [
      'Every list is whole and in order, so send what is to stay as well.',
      'A journey is a step without a parent, and its phases are the steps under it. areas are functions without a parent; lanes are actors.',
      'labels only shows who answers for a function. The assignment itself is a relation.',
      'xml replaces the whole drawing. Write it uncompressed, with the mxGraphModel inside the diagram.',
      'A name is not changed here; the person renames a view in the app.',
    ],
    inputSchema: fields(
      {
        id: ID('view'),
        journeyId: string(
          'Sheet: the id of the root step of the journey drawn across the top; null takes the band off.',
        ),
        lanes: strings('Sheet: the ids of the actors with a row of their own under the phases, in order.'),
        areas: strings('Sheet, map: the ids of the root functions drawn, in order; null draws every one.'),
        showActors: boolean('Sheet: draws the stakeholders beside it.'),
        paper: word('Sheet: what it is laid out for. A new sheet is wide; null is A2.', [
          'wide',
          'A4',
          'A3',
          'A2',
          'A1',
          'A0',
          'fit',
        ]),
        labels: strings(
          'Sheet: the ids of the functions whose tile names the unit that answers for them; null clears it. No assignment ends by it.',
        ),
        poster: record(
          'Sheet: how its poster is drawn. Each field given changes and null clears it; free notes and pictures stay.',
          {
            tile: word('The size of the tiles; default m.', ['s', 'm', 'l']),
            bandRows: integer(
              'The rows that the journey takes; absent: two where one would leave its words too small.',
              { minimum: 1, maximum: 2 },
            ),
            foot: string('The free line at the foot of its print.'),
          },
        ),
        columns: integer('Sheet: the columns its areas are laid out in; null fits the canvas.'),
        areaSpans: openRecord(
          'Sheet: how many columns an area takes, 1 to 4, by its id; null makes every area one column.',
        ),
        asOf: day('Board, chart, Conway map: the day it draws the model as of; null is today.'),
        colourBy: string(
          'Landscape board: what its cards are tinted by: platform, technologyLifecycle, lifecycle, category, owner, vendor, technology, aspect:<key> or one:<id>; null: nothing.',
        ),
        showDeployment: boolean(
          'Container view: draws the platforms that its containers run on as dashed groups around them.',
        ),
        xml: string(
          'Drawing: its draw.io XML, uncompressed, replacing the drawing. A cell whose link is "element:<id>" links to that element.',
        ),
      },
      ['id'],
    ),
  },
  'diagram.inspect': {
    tier: 'see',
    onASheet: 'read',
    description:
      'Reports how a view is laid out, in numbers: on a board its bands and groups, overlaps, lines through cards, cards in the wrong band, without lines or off the board; on other views what they lay out and what is wrong there. Read it before and after moving anything.',
    rules: [
      'Read it before and after moving anything, and compare.',
      'On a board, overlaps are cards over one another, crossings lines that run through a card, outsideZone and outsideGroup cards that are filed in one place and lie in another, groupOverlaps groups that lie across one another, which diagram.tidy lays apart, and orphans cards without a line. density says how full each band is.',
      'A line without a stored route (floating in routes) is taken to run straight between its cards. The app draws it around what is in its way, so a crossing of such a line may not show.',
      'A list says total and some: total counts all of them, some holds the first.',
      'Cards are mended with placeNextTo, element.place and moveBy, and lines with diagram.route.',
      'Views that are laid out from the model are mended in the model, or with diagram.update. On a sheet, the poster says which blocks overlap; nothing moves them by itself.',
    ],
    inputSchema: fields({
      diagramId: string('The view; default the one on screen.'),
      limit: integer('How many of each finding to list; default 40, on some kinds of view 200.', {
        minimum: 1,
        maximum: 500,
      }),
    }),
  },
  'diagram.render': {
    tier: 'see',
    description:
      "Answers a picture (PNG) of a view as the app draws it, and how its pixels map to the view's own coordinates. It switches the app to the view and needs its window visible. For facts and positions diagram.inspect costs less.",
    rules: [
      'Ask for the least that answers your question: crop with elementIds or a region, and lower maxPixels.',
      'The text beside the picture says how a pixel maps to the coordinates that the placement tools take.',
      'Where the organisation gives agents pseudonyms, a view that shows names is refused. diagram.inspect reads it.',
      'While the person is writing something that is not saved, only the view on screen can be drawn (agent.draftOpen).',
    ],
    inputSchema: fields({
      diagramId: string('The view; default the one on screen.'),
      elementIds: strings('Crops it to these elements and what is around them, by id.'),
      x: number("The left edge of a region to crop to, in the view's coordinates."),
      y: number('The top edge of the region.'),
      width: number('The width of the region.'),
      height: number('The height of the region.'),
      maxPixels: integer('The most pixels, width times height; default 4000000.', {
        minimum: 10_000,
        maximum: 16_000_000,
      }),
      pageWidth: integer(
        'For a sheet: the width, in CSS pixels, at which the page is laid out before it is drawn; default as the window shows it.',
        { minimum: 320, maximum: 8000 },
      ),
    }),
  },
  focus: {
    tier: 'see',
    description:
      'Points the person at an element: selects it and brings it into view, on another diagram if it is not on the one shown.',
    inputSchema: fields({ elementId: ID('element') }, ['elementId']),
  },
  'diagram.tidy': {
    tier: 'see',
    onASheet: 'write',
    description:
      "Lays a whole view out anew, as the app's Tidy does, and answers its layout report. It moves cards that people placed, so ask before tidying a board that is not yours. On a sheet it is First layout.",
    rules: [
      'It places every card anew. To mend a few, use placeNextTo or align; to mend only the lines, diagram.route.',
      'On a sheet it puts the poster back to its first layout and forgets the places given by hand; with tiles true, only those of the tiles.',
      'It is one undo step. The person may cancel a long one, and then nothing has changed.',
      'Maps, technology landscapes, charts and Conway maps are laid out by themselves: there is nothing to tidy.',
    ],
    inputSchema: fields({
      diagramId: string('The view; default the one on screen.'),
      tiles: boolean('On a sheet: only tiles placed by hand flow again, and the blocks stay.'),
    }),
  },
  'diagram.route': {
    tier: 'see',
    description:
      "Routes a diagram's lines around its cards, as the Route button does, and answers the layout report. No card moves, and routes drawn or pinned by hand are kept.",
    inputSchema: fields({ diagramId: string('The diagram; default the one on screen.') }),
  },
} satisfies ToolFamily
