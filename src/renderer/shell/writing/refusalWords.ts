import { refusalKey } from '#renderer/model/repositories/writeInScope.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'

/** How a write into other scopes than the open one went. */
export type WroteScopes =
  | { readonly ok: true }
  | {
      readonly ok: false
      readonly reason: string
      readonly scope?: string
      /** Written all the same. */
      readonly changed?: readonly string[]
    }

interface Words {
  readonly s: Translate
  nameOfScope(path: string): string
}

/** Why nothing was written, and which scope stood in the way; nothing where all is as the person wanted it. */
export function refusalWords(answer: WroteScopes, { s, nameOfScope }: Words): string | undefined {
  if (answer.ok) return undefined
  const { changed, scope } = answer
  if (changed) return s('shell.writtenInPart', { scopes: listed(changed.map(nameOfScope), s) })
  const key = refusalKey(answer)
  if (key === undefined || scope === undefined) return key && s(key)
  return s('shell.refusedInScope', { scope: nameOfScope(scope), why: s(key) })
}
