import { useDeferredValue, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import {
  registerSummary,
  registerWithin,
  technologySummary,
} from '#renderer/model/registers/registerSummary.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

/** What the registers list in a scope and below; empty while that is being read. */
export function useRegisterFacts(path: string): { readonly register: string; readonly technology: string } {
  const { t } = useStrings()
  const { findings } = useParts()
  // The rows are judged by every check, which in a large organisation takes a moment: the home is drawn first.
  const read = useDeferredValue(findings, undefined)
  const counts = useMemo(
    () =>
      read && {
        held: registerSummary(registerWithin(read.register(), path)),
        run: technologySummary(registerWithin(read.technology(), path)),
      },
    [read, path],
  )
  if (!counts) return { register: '', technology: '' }
  const { applications, owned, outside } = counts.held
  const { services, platforms, shared } = counts.run
  const said = (one: string, other: string, count: number) => plural(t, { one, other }, count)
  return {
    register:
      applications === 0
        ? ''
        : [
            said('register.applicationsOne', 'register.applicationsOther', applications),
            said('register.ownedOne', 'register.ownedOther', owned),
            said('register.outsideOne', 'register.outsideOther', outside),
          ].join(', '),
    technology:
      services + platforms === 0
        ? ''
        : [
            said('techRegister.servicesOne', 'techRegister.servicesOther', services),
            said('techRegister.platformsOne', 'techRegister.platformsOther', platforms),
            said('techRegister.sharedOne', 'techRegister.sharedOther', shared),
          ].join(', '),
  }
}
