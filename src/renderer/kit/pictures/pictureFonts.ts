import codeLatin from '@fontsource-variable/source-code-pro/files/source-code-pro-latin-wght-normal.woff2?url'
import sansLatinExtended from '@fontsource-variable/source-sans-3/files/source-sans-3-latin-ext-wght-normal.woff2?url'
import sansLatinItalic from '@fontsource-variable/source-sans-3/files/source-sans-3-latin-wght-italic.woff2?url'
import sansLatin from '@fontsource-variable/source-sans-3/files/source-sans-3-latin-wght-normal.woff2?url'

import { dataUrl } from './dataUrl.ts'

const LATIN =
  'U+0000-00FF, U+0131, U+0152-0153, U+02BB-02BC, U+02C6, U+02DA, U+02DC, U+0304, U+0308, U+0329, ' +
  'U+2000-206F, U+20AC, U+2122, U+2191, U+2193, U+2212, U+2215, U+FEFF, U+FFFD'
const LATIN_EXTENDED =
  'U+0100-02BA, U+02BD-02C5, U+02C7-02CC, U+02CE-02D7, U+02DD-02FF, U+0304, U+0308, U+0329, ' +
  'U+1D00-1DBF, U+1E00-1E9F, U+1EF2-1EFF, U+2020, U+20A0-20AB, U+20AD-20C4, U+2113, U+2C60-2C7F, U+A720-A7FF'

const FILES = [
  { address: sansLatin, family: 'Source Sans 3', style: 'normal', range: LATIN },
  { address: sansLatinExtended, family: 'Source Sans 3', style: 'normal', range: LATIN_EXTENDED },
  { address: sansLatinItalic, family: 'Source Sans 3', style: 'italic', range: LATIN },
  { address: codeLatin, family: 'Source Code Pro', style: 'normal', range: LATIN },
]

let made: Promise<(text: string) => string> | undefined

/**
 * The faces that a text needs, with their files in them, since a picture cannot fetch any. The browser reads them again
 * for each area of a picture, so each file is only where its letters are, and only if the page writes in its face.
 * Where the files did not arrive there are no faces, and the next picture tries again.
 */
export function pictureFonts(): Promise<(text: string) => string> {
  made ??= embed().catch(() => {
    made = undefined
    return () => ''
  })
  return made
}

async function embed(): Promise<(text: string) => string> {
  const faces = await Promise.all(
    FILES.map(async ({ address, family, style, range }) => {
      const answer = await fetch(address)
      if (!answer.ok) throw new Error(`${address}: ${answer.status}`)
      const font = new Blob([await answer.arrayBuffer()], { type: 'font/woff2' })
      const source = `url(${await dataUrl(font, 'could not read a font')}) format('woff2')`
      const rule = `@font-face { font-family: '${family}'; font-style: ${style}; font-weight: 200 900; font-display: swap; src: ${source}; unicode-range: ${range}; }`
      return { family, style, letter: letterIn(range), rule }
    }),
  )
  return (text) =>
    faces
      .filter((face) => face.letter.test(text) && isOnPage(face))
      .map(({ rule }) => rule)
      .join('\n')
}

/** The browser loads a face once something is written in it. */
function isOnPage({ family, style }: Pick<FontFace, 'family' | 'style'>): boolean {
  return [...document.fonts].some(
    (face) => face.status !== 'unloaded' && face.style === style && face.family.includes(family),
  )
}

function letterIn(range: string): RegExp {
  const letters = range.replaceAll(/(?:U\+)?([\dA-F]{4})/g, String.raw`\u$1`).replaceAll(', ', '')
  return new RegExp(`[${letters}]`)
}
