import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'

import type { OperatingParts } from './operatingParts.ts'

/** Changes a record of another scope; a refusal the person is told. */
export function useWriteElsewhere(): OperatingParts['writeIn'] {
  const { landInScopes } = useWritesAcross()
  const nameOfScope = useScopeNames()
  const { failed, s, toasts } = useParts().services
  return (scope, change) => {
    landInScopes(new Map([[scope, change]])).then(
      (answer) => {
        const refused = refusalWords(answer, { s, nameOfScope })
        if (refused !== undefined) toasts.notify(refused, 'error')
      },
      (cause: unknown) => failed('operating.write', cause, 'common.pick.notWritten'),
    )
  }
}
