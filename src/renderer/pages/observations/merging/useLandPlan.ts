import type { ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { refusalWords } from '#renderer/shell/writing/refusalWords.ts'
import { listed } from '#shared/words/listed.ts'

import { useReader } from '../readers/readerContext.ts'

type Planned =
  | { readonly ok: true; readonly writes: readonly ScopeAnalysis[] }
  | { readonly ok: false; readonly refusal: string }

interface LandedPlan {
  /** The scopes to be read, of which some may change. */
  readonly paths: readonly string[]
  /** Plans the change again, over the scopes as they stand when it lands. */
  plan(scopes: readonly ScopeAnalysis[]): Planned
  /** By what the plan refuses, the text key that says why. */
  readonly refusals: ReadonlyMap<string, string>
  /** What to tell the person, given the names of the scopes that changed. */
  landed(scopes: string): string
}

/** Changes several scopes at once, and tells the person how it went; answers whether it landed. */
export function useLandPlan(): (given: LandedPlan) => Promise<boolean> {
  const { t, nameOfScope } = useReader()
  const { landAnalysis } = useWritesAcross()
  const { notify } = useParts().services.toasts
  return async ({ paths, plan, refusals, landed }) => {
    try {
      const answer = await landAnalysis(paths, (read) => {
        const planned = plan(Array.from(read, ([scope, lists]) => ({ scope, ...lists })))
        return planned.ok
          ? new Map(planned.writes.map(({ scope, ...lists }) => [scope, lists]))
          : { refused: planned.refusal }
      })
      if (answer.ok) {
        const said = landed(listed(answer.changed.map(nameOfScope), t))
        notify(answer.unsaved ? `${said} ${t('observation.mergedUnsaved')}` : said, 'success')
        return true
      }
      const why = refusals.get(answer.refused ?? '')
      const words = why === undefined ? refusalWords(answer, { s: t, nameOfScope }) : t(why)
      notify(words ?? t('observation.changedMeanwhile'), 'error')
    } catch {
      notify(t('common.pick.notWritten'), 'error')
    }
    return false
  }
}
