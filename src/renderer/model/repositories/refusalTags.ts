import type { ShellError } from '#shared/words/shellError.ts'

const TAGS = new WeakMap<object, number>()

/** Marks an error or a refused answer with the id under which its write is kept for another try. */
export function tagRefusal(target: unknown, id: number): void {
  if (target instanceof Object) TAGS.set(target, id)
}

export function refusalOf(value: unknown): number | undefined {
  return value instanceof Object ? TAGS.get(value) : undefined
}

/** How a write answers whose store refused it: why, and which scope stood in the way. */
export function refusedBy(cause: ShellError, reason = cause.key) {
  const scope = cause.params?.['path']
  const answer = { ok: false as const, reason, ...(typeof scope === 'string' && { scope }) }
  return carryRefusal(answer, cause)
}

/** An error made from a refused answer names the same refused write. */
export function carryRefusal<Target extends object>(target: Target, source: unknown): Target {
  const id = refusalOf(source)
  if (id !== undefined) tagRefusal(target, id)
  return target
}
