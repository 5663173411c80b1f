/** A reference that is being typed. */
export interface Completion {
  readonly trigger: '[[' | '@'
  /** Where the trigger begins in the text. */
  readonly start: number
  /** What was typed after it. */
  readonly query: string
}

const LONGEST_QUERY = 40

export function completionAt(text: string, caret: number): Completion | undefined {
  const lineStart = caret === 0 ? 0 : text.lastIndexOf('\n', caret - 1) + 1
  const line = text.slice(lineStart, caret)
  return named(line, lineStart) ?? mentioned(line, lineStart)
}

function named(line: string, lineStart: number): Completion | undefined {
  const at = line.lastIndexOf('[[')
  const query = line.slice(at + 2)
  if (at < 0 || query.includes(']]') || query.length > LONGEST_QUERY) return undefined
  return { trigger: '[[', start: lineStart + at, query }
}

/** An “@” within a word belongs to an address. */
function mentioned(line: string, lineStart: number): Completion | undefined {
  const at = line.lastIndexOf('@')
  const query = line.slice(at + 1)
  if (at < 0 || query.length > LONGEST_QUERY || /\s/.test(query)) return undefined
  if (at > 0 && !/\s/.test(line.charAt(at - 1))) return undefined
  return { trigger: '@', start: lineStart + at, query }
}
