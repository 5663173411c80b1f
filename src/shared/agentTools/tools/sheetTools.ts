import { fields, number, string, word } from '../argumentForms.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const ON_SHEET = string('The sheet; default the one on screen.')

const SAID = {
  text: string("A note's words."),
  image: string("A picture's content address, from images.list."),
  alt: string('What a picture shows, in words; every picture needs them.'),
}

/** Free notes and pictures on the poster of a sheet. */
export const sheetTools = {
  'posterItem.add': {
    tier: 'write',
    description:
      "Puts a free note or picture on a sheet's poster. It is on this view only and no fact about the model. It lands in a free place unless you say where; element.place moves it.",
    inputSchema: fields(
      {
        diagramId: ON_SHEET,
        kind: word('A note needs text; a picture needs image and alt.', ['note', 'picture']),
        ...SAID,
        x: number('Its left edge, in poster units.'),
        y: number('Its top edge, in poster units.'),
        width: number('Its width; default 220.'),
        height: number('Its height; default 120.'),
      },
      ['kind'],
    ),
  },
  'posterItem.update': {
    tier: 'write',
    description:
      "Changes what a free note or picture on a poster says or shows. Where it is and how large is element.place's.",
    inputSchema: fields({ id: ID('note or picture'), diagramId: ON_SHEET, ...SAID }, ['id']),
  },
  'posterItem.remove': {
    tier: 'write',
    description:
      "Takes a free note or picture off a poster. The picture itself stays among the scope's images.",
    inputSchema: fields({ id: ID('note or picture'), diagramId: ON_SHEET }, ['id']),
  },
} satisfies ToolFamily
