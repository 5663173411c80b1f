import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { SCOPE_TRAIL_SEPARATOR, scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { claimable, claimCommand } from '#renderer/model/sheets/claimCommand.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ScopeWords } from '#renderer/records/scopeFields/servingChoices.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'

interface Sheet extends ScopeWords {
  readonly index: TreeIndex
  readonly scope: string
  readonly sheetId?: string
  readonly session: Pick<ModelSession, 'current' | 'dispatch'>
  readonly notify: Notify
}

/** The functions of the scopes above that a sheet may take up. */
export interface ClaimsAnswer {
  readonly choices: readonly GroupedPickerOption[]
  /** Takes one up, or tells why not. */
  claim(functionId: string): void
}

export function sheetClaims(sheet: Sheet): ClaimsAnswer {
  const { index, scope, session, s, nameOfScope } = sheet
  return {
    choices: claimable({ index, scope, model: session.current() }).map(({ entry, within }) => ({
      id: entry.id,
      label: entry.name,
      group: scopeTrail(entry.master, nameOfScope),
      note: within.length > 0 ? s('common.pick.in', { name: within.join(SCOPE_TRAIL_SEPARATOR) }) : undefined,
    })),
    claim(functionId) {
      const { sheetId, notify } = sheet
      const plan = claimCommand({ index, scope, model: session.current(), functionId, sheetId })
      const name = index.lookup(functionId)?.name ?? functionId
      if ('command' in plan) session.dispatch(plan.command)
      else if ('already' in plan) notify(s('sheetClaim.already', { name }), 'info')
      else notify(s('sheetClaim.refused', { name }), 'warning')
    },
  }
}
