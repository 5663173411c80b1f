import { expect, test } from 'vitest'

import {
  type BoardGeometry,
  canvasRect,
  canvasSizeFromPointer,
  type Zone,
  zoneSizeLimits,
  zoneSizes,
} from './boardLimits.ts'
import { nodeFigure, type NodeFigure, nodeMaxSize } from './cardFigures.ts'
import { zoneForPoint, zoneRect, zoneSizeFromPointer } from './zones.ts'

test('the canvas keeps within its limits, and its bands within theirs', () => {
  expect(canvasRect({})).toEqual({ x: 0, y: 0, width: 1680, height: 1040 })
  expect(canvasRect({ canvas: { width: 500, height: 5000 } })).toMatchObject({ width: 840, height: 3200 })
  expect(zoneSizeLimits('actors', {})).toEqual({ min: 90, max: 364 })
  expect(zoneSizeLimits('inputChannels', {})).toEqual({ min: 120, max: 571 })
  expect(zoneSizes({ zones: { actors: { size: 500 }, management: { size: 10 } } })).toEqual({
    actors: 364,
    management: 90,
    inputChannels: 250,
    externalSystems: 250,
  })
})

test.each<{ zone: Zone; rect: [number, number, number, number] }>([
  { zone: 'actors', rect: [0, 0, 1680, 150] },
  { zone: 'management', rect: [0, 880, 1680, 160] },
  { zone: 'inputChannels', rect: [0, 150, 250, 730] },
  { zone: 'externalSystems', rect: [1430, 150, 250, 730] },
  { zone: 'landscape', rect: [250, 150, 1180, 730] },
])('$zone lies where its corner says', ({ zone, rect: [x, y, width, height] }) => {
  expect(zoneRect(zone, {})).toEqual({ x, y, width, height })
  expect(zoneForPoint({ x, y }, {})).toBe(zone)
})

test('a point beside the canvas belongs to the nearest zone', () => {
  expect(zoneForPoint({ x: -50, y: 500 }, {})).toBe('inputChannels')
  expect(zoneForPoint({ x: 0, y: 2000 }, {})).toBe('management')
})

test('dragged edges set the depth of a band and the size of the canvas', () => {
  const point = { x: 1300, y: 900 }
  expect(zoneSizeFromPointer('externalSystems', point, {})).toBe(380)
  expect(zoneSizeFromPointer('management', point, {})).toBe(140)
  expect(zoneSizeFromPointer('actors', point, {})).toBe(364)
  expect(canvasSizeFromPointer(point, {}, 'right')).toEqual({ width: 1300, height: 1040 })
  expect(canvasSizeFromPointer(point, {}, 'bottom')).toEqual({ width: 1680, height: 900 })
})

test.each<{ kind: string; outside?: boolean; zone?: Zone; figure: NodeFigure }>([
  { kind: 'actor', zone: 'management', figure: 'actor' },
  { kind: 'application', zone: 'management', figure: 'managementTool' },
  { kind: 'platform', zone: 'landscape', figure: 'managementTool' },
  { kind: 'application', outside: true, figure: 'externalSystem' },
  { kind: 'buildingBlock', zone: 'landscape', figure: 'application' },
])('a card of $kind in $zone is drawn as $figure', ({ zone, figure, ...element }) => {
  expect(nodeFigure(element, zone)).toBe(figure)
})

test.each<{ zone?: Zone; geometry: BoardGeometry; most: [number, number] }>([
  { geometry: {}, most: [480, 360] },
  { zone: 'actors', geometry: {}, most: [480, 150] },
  { zone: 'externalSystems', geometry: { zones: { externalSystems: { size: 120 } } }, most: [140, 360] },
])('a card in $zone is at most $most', ({ zone, geometry, most: [width, height] }) => {
  expect(nodeMaxSize('externalSystem', zone, geometry)).toEqual({ width, height })
})
