import { ShellError } from '#shared/words/shellError.ts'

/** The text key that the host put last in the message, perhaps with the reason after it. */
const KEY = /(?:^|Error: )(?<key>shell\.[a-zA-Z]+)(?:: (?<reason>.*))?$/s

/** A failure of the host as a person is to read it; any other failure as it is. */
export function crossedFromMain(cause: unknown): unknown {
  const { key, reason } = (cause instanceof Error && KEY.exec(cause.message)?.groups) || {}
  return key ? new ShellError(key, reason ? { reason } : undefined) : cause
}

/** For every request that changes something, and for every one to git. */
export function fromHost<Answer>(answer: Promise<Answer>): Promise<Answer> {
  return answer.catch((cause: unknown) => {
    throw crossedFromMain(cause)
  })
}
