import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'

/** A scope in the words of a refusal. */
export function scopeSaid(path: string): string {
  return path === ROOT_SCOPE ? 'the organisation' : path
}
