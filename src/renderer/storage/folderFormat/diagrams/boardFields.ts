/*
 * Describes field by field how the parsed JSON of a board's two files becomes typed records. Small
 * row readers come first and are nested into two larger ones: boardDefinition for what a board
 * says of itself, boardPlaces for where things lie. Each table pairs a field with its reader, and
 * the list after it names the fields a row cannot do without. When the definition cannot be read,
 * readDiagram finds no board; when only the places cannot, it asks for a fresh layout.
 */
import { RESIZABLE_ZONES, type BoardGeometry, type Zone } from '#renderer/geometry/boardLimits.ts'
import type { Point, Size } from '#renderer/geometry/rectangles.ts'
import { SIDES } from '#renderer/geometry/sides.ts'
import {
  type AspectColumn,
  type BoardGroup,
  type LineRow,
  type Member,
  type NodeGeometry,
  type PlacedBox,
  type Poster,
  type PosterItem,
  type RouteGeometry,
  type SheetCell,
  type StoredDiagram,
  type StoredGeometry,
} from '#renderer/model/kinds/diagram.ts'
import { VIEW_KINDS } from '#shared/vocabulary.ts'

import {
  filledText,
  flag,
  listOf,
  number,
  oneOf,
  openRowOf,
  or,
  recordsBy,
  rowOf,
  text,
  yes,
} from '../lists/readers.ts'

export const aspectColumn = rowOf<AspectColumn>({ key: filledText, label: text, code: text }, [
  'key',
  'label',
])

/**
 * Notes and pictures share one shape that needs only id and kind, so text, image and alt may each
 * be missing, whatever the kind.
 */
const posterItem = openRowOf<PosterItem>(
  { id: text, kind: oneOf(['note', 'picture'] as const), text, image: text, alt: text },
  ['id', 'kind'],
)
const poster = openRowOf<Poster>(
  {
    tile: oneOf(['s', 'm', 'l'] as const),
    bandRows: oneOf([1, 2] as const),
    foot: text,
    items: listOf(posterItem),
  },
  [],
)

/**
 * Cards may lie in the landscape too, so it joins the resizable zones here; without it a member's
 * 'landscape' would not be among the accepted values.
 */
const ZONES: readonly Zone[] = [...RESIZABLE_ZONES, 'landscape']
const member = openRowOf<Member>({ id: text, zone: oneOf(ZONES), group: text }, ['id'])
/**
 * Only the id is needed: a group without a name gets an empty one.
 */
const group = openRowOf<BoardGroup>({ id: text, name: or(text, ''), color: text }, ['id'])
const sides = { sourceSide: oneOf(SIDES), targetSide: oneOf(SIDES) }
const line = openRowOf<LineRow>(
  { relationId: text, source: oneOf(['auto', 'manual'] as const), pinned: yes, ...sides },
  ['relationId'],
)

/** What a board or a drawing says of itself. The drawing and where things lie are read apart. */
export const boardDefinition = openRowOf<Omit<StoredDiagram, 'drawing' | 'geometry'>>(
  {
    id: text,
    kind: oneOf(VIEW_KINDS),
    name: text,
    author: text,
    client: text,
    documentDate: text,
    showTitleBlock: flag,
    aspectConfig: listOf(aspectColumn),
    showAspects: flag,
    autoRoute: flag,
    applicationElementId: text,
    asOf: text,
    showDeployment: flag,
    colourBy: text,
    journeyId: text,
    lanes: listOf(text),
    areas: listOf(text),
    showActors: flag,
    areaSpans: recordsBy(number),
    columns: number,
    paper: oneOf(['wide', 'fit', 'A4', 'A3', 'A2', 'A1', 'A0'] as const),
    labels: listOf(text),
    poster,
    elementId: text,
    c4Level: text,
    members: or(listOf(member), []),
    groups: listOf(group),
    lines: listOf(line),
  },
  ['id', 'kind', 'name'],
)

const point = openRowOf<Point>({ x: number, y: number }, ['x', 'y'])
const size = openRowOf<Size>({ width: number, height: number }, ['width', 'height'])
/**
 * A node may leave out its size, so { id: 'a', x: 1, y: 2 } is whole; a box below needs width and
 * height as well.
 */
const node = openRowOf<NodeGeometry>({ id: text, x: number, y: number, width: number, height: number }, [
  'id',
  'x',
  'y',
])
const box = openRowOf<PlacedBox>({ id: text, x: number, y: number, width: number, height: number }, [
  'id',
  'x',
  'y',
  'width',
  'height',
])
const cell = openRowOf<SheetCell>({ id: text, col: number, row: number, span: number }, ['id', 'col', 'row'])
/**
 * Waypoints fall back to an empty list, so a route may carry a label position alone.
 */
const route = openRowOf<RouteGeometry>(
  { relationId: text, waypoints: or(listOf(point), []), labelPosition: point },
  ['relationId'],
)
const zone = openRowOf<{ readonly size: number }>({ size: number }, ['size'])

/** Where things lie on a board. */
export const boardPlaces = rowOf<StoredGeometry>(
  {
    needsLayout: yes,
    canvas: size,
    zones: recordsBy(zone) as (value: unknown) => BoardGeometry['zones'],
    nodes: or(listOf(node), []),
    groups: listOf(box),
    cells: listOf(cell),
    items: listOf(box),
    routes: listOf(route),
  },
  [],
)
