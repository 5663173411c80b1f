import { expect, test } from 'vitest'

import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'

import { pictureSaid, savePicture } from './pictureFiles.ts'

const PNG = Uint8Array.from(atob('iVBORw0KGgoAAAANSUhEUgAAASwAAADICAYAAABS39xVAAAAAElFTkSuQmCC'), (letter) =>
  letter.charCodeAt(0),
)
const bytes = (text: string) => new TextEncoder().encode(text)

test.each([
  { what: 'a PNG', picture: PNG, said: '300 × 200 px' },
  { what: 'a PDF', picture: bytes('%PDF-1.7'), said: 'PDF' },
  { what: 'an SVG', picture: bytes('<?xml version="1.0"?>'), said: 'SVG' },
  { what: 'anything else', picture: bytes('GIF89a'), said: 'size unknown' },
])('the log says $what as "$said"', ({ picture, said }) => {
  expect(pictureSaid(picture)).toBe(said)
})

test.each([
  { how: 'saved', save: async () => undefined, told: ['success'], levels: ['info'] },
  { how: 'cancelled', save: async () => 'cancelled' as const, told: [], levels: ['info'] },
  {
    how: 'failed',
    save: () => Promise.reject(new Error('disk full')),
    told: ['error'],
    levels: ['info', 'error'],
  },
])('a picture that was $how is said so', async ({ how, save, told, levels }) => {
  const reports: DiagnosticsReport[] = []
  const notices: unknown[] = []
  const given = {
    documents: { save },
    diagnostics: { report: (report: DiagnosticsReport) => void reports.push(report) },
    notify: (_: string, tone: unknown) => void notices.push(tone),
    s: (key: string) => key,
  }
  await savePicture(given, 'board.png', PNG, 'boardExport', 40)
  expect(notices).toEqual(told)
  expect(reports.map(({ level }) => level)).toEqual(levels)
  expect(reports[0]?.message).toBe(`picture ${how}: 300 × 200 px, drawn in 40 ms`)
})
