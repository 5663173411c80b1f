import { expect, test } from 'vitest'

import { mediaTypeOfBytes } from './mediaTypeOfBytes.ts'
import { imageEntryOf } from './pictureEntry.ts'

const chars = (text: string) => Array.from(text, (character) => character.charCodeAt(0))
const big = (value: number, length: number) =>
  Array.from({ length }, (_, at) => (value >>> (8 * (length - 1 - at))) & 0xff)
const little = (value: number, length: number) => big(value, length).toReversed()
const zeros = (length: number) => Array.from({ length }, () => 0)

const png = [
  ...chars('\u0089PNG\r\n\u001A\n'),
  ...big(13, 4),
  ...chars('IHDR'),
  ...big(640, 4),
  ...big(480, 4),
]

const segment = (marker: number, content: number[]) => [
  0xff,
  marker,
  ...big(content.length + 2, 2),
  ...content,
]
const frame = segment(0xc2, [8, ...big(3000, 2), ...big(4000, 2), 3])
const held = (orientation: number) =>
  segment(0xe1, [
    ...chars('Exif\0\0II*\0'),
    ...little(8, 4),
    ...little(1, 2),
    ...little(274, 2),
    ...little(3, 2),
    ...little(1, 4),
    ...little(orientation, 4),
  ])
const jpeg = (...segments: number[][]) => [0xff, 0xd8, ...segments.flat()]
const note = segment(0xe1, chars('http://ns.adobe.com/xap/1.0/'))
const misled = segment(0xe1, [...chars('Exif\0\0MM\0*'), ...big(0xffffffff, 4)])

const webp = (chunk: string, ...rest: number[]) => [...chars(`RIFF\0\0\0\0WEBP${chunk}`), ...rest]

test.each<{ picture: string; name: string; bytes: number[]; size: [number, number] }>([
  { picture: 'a PNG', name: 'a.png', bytes: png, size: [640, 480] },
  { picture: 'a PNG that was cut off', name: 'a.png', bytes: png.slice(0, 22), size: [0, 0] },
  { picture: 'a PNG named as another kind', name: 'a.jpg', bytes: png, size: [0, 0] },
  { picture: 'a JPEG', name: 'a.jpg', bytes: jpeg(segment(0xc4, [1, 2]), frame), size: [4000, 3000] },
  { picture: 'a JPEG on its side', name: 'a.jpg', bytes: jpeg(note, held(6), frame), size: [3000, 4000] },
  { picture: 'a JPEG upside down', name: 'a.jpg', bytes: jpeg(held(3), frame), size: [4000, 3000] },
  { picture: 'a JPEG with a misleading note', name: 'a.jpg', bytes: jpeg(misled, frame), size: [4000, 3000] },
  { picture: 'a JPEG without a frame', name: 'a.jpg', bytes: jpeg(held(6)), size: [0, 0] },
  {
    picture: 'a lossy WebP',
    name: 'a.webp',
    bytes: webp('VP8 ', ...zeros(10), ...little(0x4000 + 320, 2), ...little(200, 2)),
    size: [320, 200],
  },
  {
    picture: 'a lossless WebP',
    name: 'a.webp',
    bytes: webp('VP8L', ...zeros(5), ...little(319 + (199 << 14), 4), ...zeros(5)),
    size: [320, 200],
  },
  {
    picture: 'an extended WebP',
    name: 'a.webp',
    bytes: webp('VP8X', ...zeros(8), ...little(1919, 3), ...little(1079, 3)),
    size: [1920, 1080],
  },
  {
    picture: 'an SVG with a size',
    name: 'a.svg',
    bytes: chars('<?xml version="1.0"?><svg width="120" height=\'60pt\' viewBox="0 0 10 10">'),
    size: [120, 80],
  },
  {
    picture: 'an SVG that fills its place',
    name: 'a.svg',
    bytes: chars('<svg width="100%" height="80" viewBox="0,0,100.5,50.4">'),
    size: [101, 50],
  },
  { picture: 'an SVG without any', name: 'a.svg', bytes: chars('<svg stroke-width="3">'), size: [0, 0] },
])('$picture measures $size', async ({ name, bytes, size: [width, height] }) => {
  expect(await imageEntryOf(name, new Uint8Array(bytes))).toMatchObject({ width, height, size: bytes.length })
})

test.each<[number[], string]>([
  [png, 'image/png'],
  [jpeg(frame), 'image/jpeg'],
  [[0xff, 0xd8, 0], 'application/octet-stream'],
  [webp('VP8 '), 'image/webp'],
  [chars('\u00EF\u00BB\u00BF \n<?xml version="1.0"?>'), 'image/svg+xml'],
  [chars('<html><svg>'), 'application/octet-stream'],
])('bytes beginning %j are %s', (bytes, type) => {
  expect(mediaTypeOfBytes(new Uint8Array(bytes))).toBe(type)
})
