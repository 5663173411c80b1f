/** The words of a list that is written in one text. */
export function hintWords(text: string): string[] {
  return text
    .split('|')
    .map((word) => word.trim())
    .filter((word) => word !== '')
}

/** The first of these words in a title, as it was typed. They judge where a title should only tell. */
export function wordingHint(title: string, words: readonly string[]): string | undefined {
  if (words.length === 0) return undefined
  const said = words.map((word) => word.split(/\s+/).map(literal).join('\\s+')).join('|')
  return new RegExp(`(?<![\\p{L}\\p{N}])(?:${said})(?![\\p{L}\\p{N}])`, 'iu').exec(title)?.[0]
}

const literal = (word: string) => word.replaceAll(/[$()*+./?[\\\]^{|}]/g, String.raw`\$&`)
