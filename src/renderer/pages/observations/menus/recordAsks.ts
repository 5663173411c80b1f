import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'

import type { RecordAsks } from '../readers/readerContext.ts'

/** What a dialog is open for. */
export type AskedStep =
  | { readonly step: 'archive'; readonly id: string }
  | { readonly step: 'note'; readonly observation: Observation; readonly scope?: string | undefined }
  | { readonly step: 'remove'; readonly kind: Parameters<RecordAsks['remove']>[0]; readonly id: string }
  | {
      readonly step: 'merge'
      readonly kind: 'cause' | 'observation'
      readonly records: readonly RecordAddress[]
    }
  | { readonly step: 'move'; readonly id: string }
  | { readonly step: 'propose'; readonly cause?: string | undefined }
  | { readonly step: 'address' | 'drop' | 'plan' | 'waive'; readonly solution: Solution }

interface Rights {
  readonly readOnly: boolean
  /** There are other scopes to move to. */
  readonly hasOthers: boolean
}

/** The steps that the page asks about before they land. */
export function recordAsks(ask: (step: AskedStep) => void, { readOnly, hasOthers }: Rights): RecordAsks {
  return {
    ...(!readOnly && { merge: (kind, records) => ask({ step: 'merge', kind, records }) }),
    ...(!readOnly && hasOthers && { move: (id) => ask({ step: 'move', id }) }),
    archive: (id) => ask({ step: 'archive', id }),
    note: (observation, scope) => ask({ step: 'note', observation, scope }),
    remove: (kind, id) => ask({ step: 'remove', kind, id }),
    propose: (cause) => ask({ step: 'propose', cause }),
    address: (solution) => ask({ step: 'address', solution }),
    plan: (solution) => ask({ step: 'plan', solution }),
    drop: (solution) => ask({ step: 'drop', solution }),
    waive: (solution) => ask({ step: 'waive', solution }),
  }
}
