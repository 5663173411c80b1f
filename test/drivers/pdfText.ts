import { inflateSync } from 'node:zlib'

/** What a PDF says, as a reader would find it, and how large its pages are in millimetres. */
export function readPdf(bytes: Buffer) {
  const file = bytes.toString('latin1')
  const streams = [...file.matchAll(/stream\r?\n([\s\S]*?)\r?\nendstream/g)].flatMap(([, body]) => {
    try {
      return [inflateSync(Buffer.from(body!, 'latin1')).toString('latin1')]
    } catch {
      return []
    }
  })
  const pages = [...file.matchAll(/\/MediaBox\s*\[\s*0 0 ([\d.]+) ([\d.]+)/g)].map(([, width, height]) =>
    [width, height].map((points) => Math.round((Number(points) / 72) * 25.4)),
  )
  const letters = new Set(streams.flatMap(lettersOf))
  const drawsText = streams.some((stream) => / Tj|TJ/.test(stream))
  const scales = streams.flatMap((stream) => {
    const [, paper, page] =
      /^\s*(?:q\s+)?([\d.]+) 0 0 -?[\d.]+ [-\d. ]+ cm\s[^]*?([\d.]+) 0 0 [\d.]+ [-\d. ]+ cm/.exec(stream) ??
      []
    return page === undefined ? [] : [(Number(paper) * Number(page) * 96) / 72]
  })
  return {
    pages,
    /** How large the first page prints what was laid out for it; a browser shrinks pages that seem too wide. */
    scale: scales[0],
    /** Whether the fonts of the file can say these words. */
    canSay: (words: string) => drawsText && Array.from(words).every((letter) => letters.has(letter)),
  }
}

/** The letters into which a font's own numbers can be turned back. */
function lettersOf(stream: string): readonly string[] {
  if (!stream.includes('beginbf')) return []
  const rows = stream.matchAll(/^<([\dA-F]+)> (?:<([\dA-F]+)> )?<([\dA-F]{4})>$/gim)
  return [...rows].flatMap(([, ...codes]) => {
    const [first = 0, last = first, letter = 0] = codes.map(
      (code) => (code && Number.parseInt(code, 16)) || undefined,
    )
    return Array.from({ length: last - first + 1 }, (_, at) => String.fromCharCode(letter + at))
  })
}
