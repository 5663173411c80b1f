import type { SVGProps } from 'react'

import type { FamilyBadge } from './badges.ts'

/** A line in the colour of the text around it, or a dot that is filled with it. In a square of 20. */
type Shape = readonly ['circle' | 'path' | 'rect', SVGProps<SVGElement>]

const STROKE = {
  fill: 'none',
  stroke: 'currentColor',
  strokeWidth: 1.7,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
} as const

const line = (d: string, strokeWidth: number = STROKE.strokeWidth): Shape => [
  'path',
  { ...STROKE, d, strokeWidth },
]
const ring = (cx: number, cy: number, r: number): Shape => ['circle', { ...STROKE, cx, cy, r }]
const dot = (cx: number, cy: number, r: number): Shape => ['circle', { cx, cy, r, fill: 'currentColor' }]
const box = (x: number, y: number, width: number, height: number, rx = 1.5): Shape => [
  'rect',
  { ...STROKE, x, y, width, height, rx },
]

const DIAMOND = line('M10 3 17 10 10 17 3 10Z')
const WRENCH = line(
  'M12.5 4a4 4 0 0 0-4.9 5.2L3.6 13.2a1.9 1.9 0 0 0 2.7 2.7l4-4A4 4 0 0 0 15.5 7l-2.4 2.4-2.5-2.5Z',
  1.5,
)
const FLASK = line('M8 3.5h4M8.8 3.5v5L4.6 15a1.4 1.4 0 0 0 1.2 2h8.4a1.4 1.4 0 0 0 1.2-2L11.2 8.5v-5')
const BOXES = [box(3, 3.5, 6, 5), box(11, 11.5, 6, 5), line('M6 8.5V14h5')]

/** By badge; every path has the same. A map, since a server names the badges. */
export const GLYPHS: ReadonlyMap<string, readonly Shape[]> = new Map<FamilyBadge | 'path', readonly Shape[]>([
  ['firstElement', [box(4, 5, 12, 10)]],
  ['firstRelation', [dot(5, 10, 2.4), dot(15, 10, 2.4), line('M7.5 10h5')]],
  ['firstDiagram', BOXES],
  ['firstDecision', [DIAMOND]],
  ['firstObservation', [line('M2.5 10S5.5 5 10 5s7.5 5 7.5 5-3 5-7.5 5-7.5-5-7.5-5Z'), dot(10, 10, 2)]],
  ['firstCause', [line('M10 3.5v7M10 10.5 5 16M10 10.5 15 16'), dot(10, 3.8, 1.6)]],
  ['firstSolution', [line('M7.5 14.5v-2A5 5 0 1 1 12.5 12.5v2ZM8 17h4')]],
  ['firstExperiment', [FLASK]],
  ['firstTransition', [line('M3 10h13M11.5 5.5 16 10l-4.5 4.5')]],
  [
    'newGround',
    [line('M3 16h14M10 16V5.5M10 9c0-3-2-4.5-5-4.5C5 7.5 7 9 10 9ZM10 11.5c0-2.5 2-4 5-4 0 3-2 4-5 4Z', 1.5)],
  ],
  ['decided', [DIAMOND, line('M7.2 10.2 9.2 12.2 13 8.2', 1.5)]],
  ['secondLook', [ring(8.5, 8.5, 5), line('M12.2 12.2 16.5 16.5M6.5 8.5h4', 1.6)]],
  ['concluded', [FLASK, line('M7.5 13.5 9.3 15.2 12.5 12', 1.4)]],
  ['loopClosed', [line('M15.5 7A6.5 6.5 0 1 0 16.5 10.5M15.8 3.5V7h-3.5')]],
  ['retiredCleanly', [box(3.5, 4, 13, 3.5, 1), line('M5 7.5v8.5h10V7.5M8 11h4')]],
  ['firstFix', [WRENCH]],
  ['mender', [WRENCH, dot(16, 16, 1.6)]],
  ['recordKeeper', [line('M5 3.5h7l3.5 3.5v9.5H5ZM8 10h4.5M8 13h4.5')]],
  ['illustrator', BOXES],
  ['reconciler', [line('M3 6h4l6 8h4M3 14h4l1.8-2.4M11.2 8.4 13 6h4')]],
  ['clearScope', [ring(10, 10, 6.5), line('M7 10.2 9.2 12.4 13.2 8')]],
  ['steady', [line('M3 16V12.5M7.7 16V10M12.3 16V7.5M17 16V4.5', 1.9)]],
  [
    'challenger',
    [
      line(
        'M6 3.5h8v4.5a4 4 0 0 1-8 0ZM6 5H3.5c0 2.5 1 3.5 2.7 3.7M14 5h2.5c0 2.5-1 3.5-2.7 3.7M10 12v4M7 16.5h6',
        1.5,
      ),
    ],
  ],
  ['path', [line('M5 17V3.5M5 4h9l-2 3 2 3H5')]],
])
