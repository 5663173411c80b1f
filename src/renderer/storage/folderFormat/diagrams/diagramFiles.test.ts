/*
 * Checks that boards, drawings, pictures and logos survive the way into folder files and back.
 * Most tests build files from records, index them by path as the readers expect, and compare what
 * is read with what went in. The rest feed in damaged, missing or hand-made files, to fix what is
 * passed over and which files a reader counts as taken.
 */
import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { dataUrlOf } from '#renderer/model/repositories/dataUrl.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { type FolderFile, bytesOf } from '../folderFile.ts'
import { aspectScalesIn } from './aspectScalesIn.ts'
import { diagramFiles, diagramStems, readDiagram } from './diagramFiles.ts'
import { logoFiles, readLogos } from './logoFiles.ts'
import { drawingPictureFiles, imageFiles, readDrawingPictures, readImages } from './pictureFiles.ts'

const byPath = (files: readonly FolderFile[]) => new Map(files.map((file) => [file.path, file]))
const svg = (text: string) => {
  // A byte order mark and a byte that is no text: the picture must keep both.
  const bytes = new Uint8Array([0xef, 0xbb, 0xbf, ...new TextEncoder().encode(text), 0xff])
  return dataUrlOf({ mediaType: 'image/svg+xml', bytes })
}

const board: StoredDiagram = {
  id: 'sales',
  kind: 'layer7',
  name: 'Sales',
  members: [{ id: 'b' }, { id: 'a', zone: 'landscape' }],
  geometry: { nodes: [{ id: 'a', x: 1, y: 2 }] },
}

test('moving a card changes the file of places alone', () => {
  // The order matters to the test: the definition comes first, the places second.
  const [definition, geometry] = diagramFiles(board)
  const moved = diagramFiles({ ...board, geometry: { nodes: [{ id: 'a', x: 9, y: 2 }] } })

  expect(moved[0]).toEqual(definition)
  // Swapping one number in the old text must give the new text exactly, so nothing else in the
  // file may shift.
  expect(moved[1]).toEqual({ ...geometry, text: geometry!.text!.replace('"x": 1', '"x": 9') })
})

test('a board whose places are gone is laid out afresh, one that places nothing is not', () => {
  const read = (geometry?: string) => {
    const path = 'diagrams/sales.geometry.json'
    // Without a text the file of places is left out altogether, which stands for somebody having
    // deleted it.
    const files = byPath([diagramFiles(board)[0]!, ...(geometry ? [{ path, text: geometry }] : [])])
    const { records, taken } = readDiagram(files, 'sales')
    return { geometry: records[0]?.geometry, members: records[0]?.members.length, taken: taken.length }
  }
  expect(read()).toEqual({ geometry: { nodes: [], needsLayout: true }, members: 2, taken: 1 })
  // Text that is no JSON, such as the mark of an unsettled merge, counts like a missing file: the
  // board stays, and the broken file is not among those taken.
  expect(read('<<<<<<<')).toEqual({ geometry: { nodes: [], needsLayout: true }, members: 2, taken: 1 })
  expect(read('{"nodes": []}')).toEqual({ geometry: { nodes: [] }, members: 2, taken: 2 })
})

// In turn: no name, a kind that is not known, JSON that breaks off, and a list where a record is
// needed.
test.each(['{"id": "a", "kind": "layer7"}', '{"id": "a", "name": "A", "kind": "later"}', '{"id"', '[]'])(
  '%s is no board',
  (text) => {
    expect(readDiagram(byPath([{ path: 'diagrams/a.json', text }]), 'a')).toEqual({ records: [], taken: [] })
  },
)

test('every board has files of its own, whatever its id', () => {
  const ids = ['a', 'A', 'a.geometry', 'c#1', 'view-a', 'con']
  // 'A' differs from 'a' only in case, and 'view-a' is already an id of its own, so it ends up as
  // 'view-a-2'. 'a.geometry' would give a.geometry.json, the file of places of 'a', and 'con' is a
  // reserved name on Windows.
  expect(Object.fromEntries(diagramStems(ids.map((id) => ({ id }))))).toEqual({
    a: 'a',
    A: 'view-a-2',
    'a.geometry': 'view-a-geometry',
    'c#1': 'view-c-1',
    'view-a': 'view-a',
    con: 'view-con',
  })
})

test('a drawing is read as far as it is there', () => {
  const definition = { id: 'd', kind: 'drawing', name: 'D' }
  const read = (fields: object, ...more: FolderFile[]) => {
    const file = { path: 'diagrams/d.json', text: stableJson({ ...definition, ...fields }) }
    return readDiagram(byPath([file, ...more]), 'd').records[0]
  }
  const area = { x: 1, y: 2, width: 3, height: 4 }
  const link = { shapeId: 's', elementId: 'crm', area }

  // With neither a .drawio file nor links, the record has no drawing at all, rather than an empty
  // one.
  expect(read({})).toEqual({ ...definition, members: [] })
  expect(read({}, { path: 'diagrams/d.drawio', text: '<a/>' })).toMatchObject({
    drawing: { xml: '<a/>', links: [] },
  })
  // The second link's area lacks a height, so that link is dropped while the whole one stays, with
  // an empty xml because no .drawio file is there.
  const links = [link, { ...link, area: { ...area, height: undefined } }]
  expect(read({ links })).toMatchObject({ drawing: { xml: '', links: [link] } })
})

test('pictures come back byte for byte, and nothing leaves the folder of pictures', () => {
  const url = svg('<svg/>')
  const library = ['a/b.svg', 'my photo.svg'].map((file) => ({ file, url }))
  // Refused are a way out of the folder, a space in a folder's name (though 'my photo.svg' shows
  // that a file's name may have one), backslashes, and an ending that is no picture's.
  const refused = ['../a.svg', 'a b/c.svg', 'a\\..\\b.svg', 'notes.txt'].map((file) => ({ file, url }))

  // A picture given by a web address brings no bytes along, so no file is written for it.
  const files = imageFiles([...library, ...refused, { file: 'c.svg', url: 'https://a.example/c.svg' }])
  expect(files.map(({ path }) => path)).toEqual(['images/a/b.svg', 'images/my photo.svg'])
  expect(readImages(files).records).toEqual(library)
})

test('a picture that no drawing shows is not written, and is read where it lies', () => {
  // These digits are made up and not the hash of the picture, so the address that is read back can
  // only come from the file's name.
  const address = `sha256:${'0a'.repeat(32)}`
  const pictures = [{ address, url: svg('<svg/>') }]
  const drawing: StoredDiagram = {
    id: 'd',
    kind: 'drawing',
    name: 'D',
    members: [],
    drawing: { xml: '', picture: address, links: [] },
  }
  const files = drawingPictureFiles(pictures, [drawing])

  expect(drawingPictureFiles(pictures, [])).toEqual([])
  expect(files.map(({ path }) => path)).toEqual([`images/.drawings/${'0a'.repeat(32)}.svg`])
  expect(readDrawingPictures(files).records).toEqual(pictures)
  // Pictures of drawings lie below the images folder, yet must not turn up in the library of
  // pictures.
  expect(readImages(files).records).toEqual([])
})

test('logos keep their keys, and one dropped into the folder joins them', () => {
  const library = [
    { key: 'lib:harbour', label: 'Harbour', url: svg('<svg/>') },
    { key: 'Harbour', label: 'Other', url: svg('<svg>') },
    { key: 'lib:', label: 'Web', url: 'https://a.example/logo.png' },
  ]
  const { logos, files } = logoFiles(library)
  // 'Harbour' would clash with harbour.svg where case does not count, hence the -2. The third logo
  // is a web address and gets no file, only its entry among the logos.
  expect(files.map(({ path }) => path)).toEqual(['logos/harbour.svg', 'logos/Harbour-2.svg'])

  const dropped = { path: 'logos/Team mark.png', bytes: new Uint8Array([1, 2]) }
  // The entry 'gone' names a file that is not there and is left out; the dropped file has no
  // entry, so its key and label are made from its name.
  const read = readLogos(byPath([...files, dropped]), [...logos, { key: 'gone', file: 'gone.png' }])
  expect(read.records).toEqual([
    ...library,
    { key: 'lib:team-mark', label: 'Team mark', url: 'data:image/png;base64,AQI=' },
  ])
  // The two written files and the dropped one; the logo with a web address has none to take.
  expect(read.taken).toHaveLength(3)
})

test('a picture that comes as text counts as its bytes', () => {
  expect(bytesOf({ path: 'images/a.svg', text: 'é' })).toEqual(new Uint8Array([0xc3, 0xa9]))
})

test('scales that do not hold are passed over', () => {
  const cost = { key: 'cost', label: 'Cost', min: 1, max: 3 }
  const rows = [
    cost,
    { ...cost, label: 'Late' },
    { ...cost, key: 'x', max: '9' },
    { key: 'risk', label: 'Risk', code: 7 },
  ]
  // 'Late' repeats the key cost and loses to the first row, and x falls because its max is text.
  // Risk stays without its code, since 7 is no text, and gets the range 1 to 5 that it did not
  // name.
  expect(aspectScalesIn(rows)).toEqual({
    aspectScales: [cost, { key: 'risk', label: 'Risk', min: 1, max: 5 }],
  })
  // The only row has no label, and the answer is then undefined rather than an empty list.
  expect(aspectScalesIn([{ key: 'cost' }])).toBeUndefined()
})
