import { fields, integer, number, record, string, strings, word } from '../argumentForms.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { ZONES } from '../wordLists.ts'

const ON_DIAGRAM = string('The diagram; default the one on screen.')
const X = number('Its left edge: in flow coordinates on a board, in poster units on a sheet.')
const Y = number('Its top edge, likewise.')

/** Where cards sit on a view. */
export const placementTools = {
  moveBy: {
    tier: 'see',
    onASheet: 'write',
    description:
      'Moves elements by a distance. On a sheet it moves blocks (an area, the journey, or the stakeholder column as "rail") and free notes and pictures.',
    inputSchema: fields(
      {
        elementIds: strings('What to move, by id.'),
        dx: number('How far to the right; negative is left.'),
        dy: number('How far down; negative is up.'),
        diagramId: ON_DIAGRAM,
      },
      ['elementIds', 'dx', 'dy'],
    ),
  },
  placeNextTo: {
    tier: 'see',
    onASheet: 'write',
    description:
      'Puts an element beside another, in the same band and domain group, which grows to hold it. The way to place something without inventing a coordinate.',
    inputSchema: fields(
      {
        elementId: ID('element to move'),
        anchorId: ID('element it goes beside'),
        side: word('The side of the other element; default right.', ['right', 'left', 'above', 'below']),
        gap: number('The space between them; default 40.'),
        diagramId: ON_DIAGRAM,
      },
      ['elementId', 'anchorId'],
    ),
  },
  'element.place': {
    tier: 'see',
    onASheet: 'write',
    description:
      'Puts an element that is on the diagram at a spot, and on a landscape in a band or a domain group. On a sheet it places a block (an area, the journey, "rail", a free note or picture), or a tile in a cell of its block.',
    rules: [
      'Rather than guess a spot, put the card beside another with placeNextTo.',
      'On a landscape a card stays inside its band. A spot in another band is refused unless zone names that band; clamped in the answer says that the card was moved to fit.',
      'domainGroup files it under a group that is there already (group makes one) and, without x and y, finds a free place in its box.',
      'On a sheet, give an area, the journey or "rail" its place and size, and a tile its cell. Blocks that then overlap are named in the answer, and nothing moves them by itself.',
    ],
    inputSchema: fields(
      {
        id: string('What to place, by id.'),
        diagramId: ON_DIAGRAM,
        x: X,
        y: Y,
        zone: word('The band of a landscape to file it in.', ZONES),
        domainGroup: string('The domain group of a landscape to file it under, by name; null: none.'),
        width: number("On a sheet: a block's or a free item's width."),
        height: number("On a sheet: a block's or a free item's height."),
        cell: record(
          "On a sheet: a tile's place in the grid of its block; null lets it flow again.",
          {
            col: integer('The column, counted from 0 at the left.', { minimum: 0 }),
            row: integer('The row, counted from 0 at the top.', { minimum: 0 }),
            span: integer('The columns it takes; default 1.', { minimum: 1 }),
          },
          ['col', 'row'],
        ),
      },
      ['id'],
    ),
  },
  'element.draw': {
    tier: 'see',
    description:
      'Draws an existing element on a diagram that does not show it yet, in the band of its kind unless you say where; the answer says where it landed. element.add makes a new one.',
    inputSchema: fields(
      {
        id: ID('element'),
        diagramId: ON_DIAGRAM,
        x: X,
        y: Y,
        zone: word("The band of a landscape; default the kind's own.", ZONES),
        domainGroup: string('The domain group of a landscape to file it under, by name.'),
      },
      ['id'],
    ),
  },
  'element.undraw': {
    tier: 'see',
    description:
      'Takes an element off one diagram: its card and its lines leave that diagram, and nothing else changes. element.remove removes it from the model.',
    inputSchema: fields({ id: ID('element'), diagramId: ON_DIAGRAM }, ['id']),
  },
  group: {
    tier: 'see',
    description:
      'Files elements under a domain group on a landscape and draws its box. A new box fits around them; an existing one keeps its place and grows to take them in. Only cards in the landscape band are grouped. Naming an existing group without elements changes its color.',
    inputSchema: fields(
      {
        name: string('The name of the group; the same name is the same box.'),
        elementIds: strings('The elements, by id.'),
        color: string("The tint of the box, as a hex colour; absent: the theme's neutral."),
        diagramId: ON_DIAGRAM,
      },
      ['name'],
    ),
  },
  ungroup: {
    tier: 'see',
    description:
      'Takes elements out of a domain group on a landscape, or dissolves the whole group. The cards stay where they are.',
    inputSchema: fields(
      {
        name: string('The name of the group.'),
        elementIds: strings('The elements to take out, by id; absent: the whole group goes.'),
        diagramId: ON_DIAGRAM,
      },
      ['name'],
    ),
  },
  align: {
    tier: 'see',
    onASheet: 'write',
    description: 'Aligns elements to a shared edge or centre line of the box around them.',
    inputSchema: fields(
      {
        elementIds: strings('At least two, by id.'),
        axis: word('The edge or centre line. centerX lines them up under each other, centerY side by side.', [
          'left',
          'centerX',
          'right',
          'top',
          'centerY',
          'bottom',
        ]),
        diagramId: ON_DIAGRAM,
      },
      ['elementIds', 'axis'],
    ),
  },
  distribute: {
    tier: 'see',
    onASheet: 'write',
    description: 'Spaces elements evenly along a line; the first and the last stay where they are.',
    inputSchema: fields(
      {
        elementIds: strings('At least three, by id.'),
        axis: word('The way the line runs.', ['horizontal', 'vertical']),
        diagramId: ON_DIAGRAM,
      },
      ['elementIds', 'axis'],
    ),
  },
} satisfies ToolFamily
