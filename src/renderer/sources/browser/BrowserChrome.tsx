/*
 * Puts together the notices of a browser source: each part gets the same `own` state, listens to
 * what concerns it and draws nothing while it has nothing to say. The strip for earlier work is
 * added only if the source has such work to ask about.
 */
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'

import type { BrowserOwn } from './browserOwn.ts'
import { EarlierWorkStrip } from './EarlierWorkStrip.tsx'
import { KeepsNothing } from './KeepsNothing.tsx'
import { NearlyFull, StandingStrip, StillAnswering } from './StandingStrip.tsx'

/** What this browser's storage has to say, while it is what keeps the work. */
export function BrowserChrome({ own: given, notify, reread, flush }: SourceScreenProps) {
  // `own` is cast without a check, so this must be used only with sources whose `own` is a
  // `BrowserOwn`. Once it is gone, all notices go with it.
  const own = given as BrowserOwn | undefined
  if (!own) return null

  return (
    <>
      <KeepsNothing own={own} />
      <StillAnswering own={own} />
      <StandingStrip own={own} />
      <NearlyFull own={own} notify={notify} />
      {own.earlier && (
        <EarlierWorkStrip earlier={own.earlier} notify={notify} reread={reread} flush={flush} />
      )}
    </>
  )
}
