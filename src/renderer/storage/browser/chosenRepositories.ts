import { answeredBy } from '#renderer/model/repositories/answeredBy.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** Repositories that are made when the first of their operations is asked for. */
export function made(shape: Repositories, make: () => Promise<Repositories>): Repositories {
  let making: Promise<Repositories> | undefined
  return answeredBy(shape, () => (making ??= make()))
}

/**
 * The primary repositories, or for the rest of the page others where those do not open. The first operation
 * decides, once.
 */
export function fallingBack(
  primary: Repositories,
  fallBack: (cause: unknown) => Promise<Repositories>,
): Repositories {
  return made(primary, async () => {
    try {
      await opens(primary)
      return primary
    } catch (cause) {
      return fallBack(cause)
    }
  })
}

/** A store that answers with a refusal is there, and says itself what is wrong. */
async function opens({ scopes }: Repositories): Promise<void> {
  try {
    await scopes.tree()
  } catch (cause) {
    if (!(cause instanceof ShellError)) throw cause
  }
}
