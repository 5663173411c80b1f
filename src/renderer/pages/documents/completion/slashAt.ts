import { inFence, lineAt } from '../writing/textState.ts'

const COMMAND = /^\s*(?:(?:[-*+]|\d+[.)]|>) )?\/([^\s/]{0,30})$/

/** A "/" command that is being typed at the start of a line, and what was typed after the "/". */
export function slashAt(text: string, caret: number): { start: number; query: string } | undefined {
  const line = text.slice(lineAt(text, caret).from, caret)
  const query = COMMAND.exec(line)?.[1]
  if (query === undefined || inFence(text, caret)) return undefined
  return { start: caret - query.length - 1, query }
}
