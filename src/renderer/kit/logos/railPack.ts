/*
 * Supplies the railway logos as one pack of plain data, which shows up nowhere until it is handed
 * to `registerLogoPack`. `lineMarks` turns each row of key, label, search words and path into a
 * mark drawn in strokes, in the order in which the rows stand.
 */
import { lineMarks, type LogoPack } from './logoPack.ts'

/**
 * The category is written twice, and both must agree: the first becomes the key of the heading and
 * keeps the pack from being added again, the second is put on each mark, and the search finds the
 * mark's heading by it. If they differed, `logoCategoryLabel` would find no heading for the marks
 * and give back the bare key. The keys of the rows are stored in models, so a drawing or label may
 * change, but its key may not.
 */
export const RAIL_PACK: LogoPack = {
  category: 'rail',
  labelKey: 'logo.category.rail',
  marks: lineMarks('rail', [
    [
      'rail-train',
      'Train',
      ['trein', 'materieel', 'treinstel'],
      'M7 3h10a2 2 0 0 1 2 2v10a3 3 0 0 1-3 3H8a3 3 0 0 1-3-3V5a2 2 0 0 1 2-2zM5 11h14M9 14.5h.1M15 14.5h.1M8 18l-2 3M16 18l2 3',
    ],
    [
      'rail-wagon',
      'Freight wagon',
      ['goederenwagen', 'vracht', 'lading'],
      'M2.5 6h19v9h-19zM8.5 6v9M15.5 6v9M8.5 18a2 2 0 1 1-4 0 2 2 0 0 1 4 0zM19.5 18a2 2 0 1 1-4 0 2 2 0 0 1 4 0z',
    ],
    [
      'rail-track',
      'Track',
      ['rails', 'baan', 'infrastructuur'],
      'M8 3L5 21M16 3l3 18M7.4 7h9.2M6.7 12h10.6M6 17h12',
    ],
    ['rail-points', 'Points', ['wissel', 'aftakking'], 'M8 21V3M8 17c0-7 9-6 9-14'],
    [
      'rail-signal',
      'Signal',
      ['sein', 'beveiliging', 'ertms'],
      'M8 3h8v12H8zM12 7h.1M12 11h.1M12 15v6M8.5 21h7',
    ],
    ['rail-crossing', 'Level crossing', ['overweg', 'kruising', 'slagboom'], 'M4 4l16 9M20 4L4 13M12 8.5V21'],
    [
      'rail-overhead-line',
      'Overhead line',
      ['bovenleiding', 'tractie', 'stroom'],
      'M6 2v20M6 5h12M6 11l8-6M18 5v6M10 11h12',
    ],
    [
      'rail-tunnel',
      'Tunnel',
      ['tunnel', 'kunstwerk', 'brug'],
      'M3 20v-8a9 9 0 0 1 18 0v8M8 20v-7a4 4 0 0 1 8 0v7M2 20h20',
    ],
    [
      'rail-station',
      'Station',
      ['station', 'halte', 'perron'],
      'M4 20V10l8-6 8 6v10M10 20v-5h4v5M2 20h20M12 9.5v.1',
    ],
    [
      'rail-gate',
      'Ticket gate',
      ['poortje', 'inchecken', 'uitchecken'],
      'M3 21V8h4v13M17 21V8h4v13M7 13h3.5M13.5 13H17',
    ],
    [
      'rail-ticket',
      'Ticket',
      ['kaartje', 'vervoerbewijs', 'reisproduct'],
      'M3 7h18v3a2 2 0 0 0 0 4v3H3v-3a2 2 0 0 0 0-4zM14 7v10',
    ],
    [
      'rail-timetable',
      'Timetable',
      ['dienstregeling', 'vertrektijden', 'reisinformatie'],
      'M4 4h16v16H4zM4 9h16M7.5 13H11M7.5 16.5H11M15.5 12.5V15l1.5 1',
    ],
    [
      'rail-control',
      'Traffic control',
      ['verkeersleiding', 'treindienstleiding', 'bijsturing'],
      'M3 4h18v12H3zM12 16v4.5M8 20.5h8M6 12h4l3-4h5M13 12h5',
    ],
    [
      'rail-maintenance',
      'Maintenance',
      ['onderhoud', 'werkplaats', 'storing'],
      'M15 4a5 5 0 0 0-5.8 6.5L3.5 16.2a2.4 2.4 0 0 0 3.4 3.4l5.7-5.7A5 5 0 0 0 19.5 8L16 11l-3-3z',
    ],
  ]),
}
