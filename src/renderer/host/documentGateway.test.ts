/*
 * Drives the desktop gateway against a fake host that records what it is asked to save, and the
 * browser gateway against raw bytes. The host's one answer, a name or false, decides how both
 * saving and printing end.
 */
import { expect, test } from 'vitest'

import { BrowserDocumentGateway, DesktopDocumentGateway } from './documentGateway.ts'

const bytesOf = (text: string) => new TextEncoder().encode(text)

function desktop(answer: string | false) {
  const saved: unknown[][] = []
  const files = {
    // Records the arguments as one list, then answers through the comma operator.
    saveDocument: async (...document: unknown[]) => (saved.push(document), answer),
    printToPdf: async () => bytesOf('%PDF'),
  }
  return { saved, files, gateway: new DesktopDocumentGateway(files) }
}

test('the desktop saves where the person says, under the name that they give, and says when they said nowhere', async () => {
  const { gateway, saved } = desktop('b.csv')
  expect(await gateway.save({ name: 'a.csv', mediaType: 'text/csv', text: 'é' })).toEqual({ name: 'b.csv' })
  expect(await gateway.print({ name: 'a.pdf', widthMm: 210, heightMm: 297 })).toEqual({ bytes: 4 })
  expect(saved).toEqual([
    ['a.csv', bytesOf('é'), 'text/csv'],
    ['a.pdf', bytesOf('%PDF'), 'application/pdf'],
  ])
  const paper = { name: 'a.pdf', widthMm: 210, heightMm: 297 }
  expect(await desktop(false).gateway.print(paper)).toBe('cancelled')
  // This host has no printToPdf, so print rejects before it asks to save.
  const older = new DesktopDocumentGateway({ saveDocument: desktop('a.pdf').files.saveDocument })
  await expect(older.print(paper)).rejects.toMatchObject({ key: 'shell.pathRefused' })
})

test.each([
  { name: 'Jörg’s plan v1.2.csv', saved: 'Jörg’s plan v1.2.csv' },
  { name: `${'🚰'.repeat(300)}.drawio.svg`, saved: `${'🚰'.repeat(47)}.drawio.svg` },
])('a file is saved under as much of its name as a disk takes: $saved', async ({ name, saved: under }) => {
  // Each tap sign takes 4 bytes in UTF-8. The 11 characters of '.drawio.svg' leave 189 of the 200
  // bytes, which hold 47 whole signs; the odd byte left over is dropped.
  const { gateway, saved } = desktop('a')
  await gateway.save({ name, mediaType: 'text/plain', text: '' })
  expect(saved[0]?.[0]).toBe(under)
})

test.each([
  { written: 'UTF-8', bytes: [0x52, 0x65, 0x6e, 0xc3, 0xa9] },
  { written: 'UTF-8 with its mark', bytes: [0xef, 0xbb, 0xbf, 0x52, 0x65, 0x6e, 0xc3, 0xa9] },
  { written: 'Windows-1252', bytes: [0x52, 0x65, 0x6e, 0xe9] },
  { written: 'UTF-16', bytes: [0xff, 0xfe, 0x52, 0, 0x65, 0, 0x6e, 0, 0xe9, 0] },
])('a text written in $written reads with its accents', async ({ bytes }) => {
  // A lone 0xe9 at the end is no valid UTF-8, which is what sends the third case to Windows-1252.
  // The decoder drops the marks itself.
  expect(await new BrowserDocumentGateway().readText(new Blob([new Uint8Array(bytes)]))).toBe('René')
})
