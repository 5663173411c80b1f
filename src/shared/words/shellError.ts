import type { Translate, Values } from './interpolate.ts'

/** A failure of storage, files or the host that a person is to read: a text key with its values. */
export class ShellError extends Error {
  override name = 'ShellError'
  readonly key: string
  readonly params?: Values

  constructor(key: string, params?: Values, options?: ErrorOptions) {
    super(key, options)
    this.key = key
    if (params) this.params = params
  }
}

export function messageFor(error: ShellError, s: Translate): string {
  return s(error.key, error.params)
}
