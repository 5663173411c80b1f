import type { Observation } from '#renderer/model/kinds/observation.ts'

import type { RecordAsks } from '../readers/readerContext.ts'

/** What a dialog is open for. */
export type AskedStep =
  | { readonly step: 'archive'; readonly id: string }
  | { readonly step: 'note'; readonly observation: Observation; readonly scope?: string | undefined }
  | { readonly step: 'remove'; readonly kind: Parameters<RecordAsks['remove']>[0]; readonly id: string }
  | { readonly step: 'propose'; readonly cause?: string | undefined }
  | { readonly step: 'address' | 'drop' | 'plan' | 'waive'; readonly id: string }

/** The steps that the dialogs of the page ask about before they land. */
export function recordAsks(
  ask: (step: AskedStep) => void,
): Omit<RecordAsks, 'merge' | 'mergeCause' | 'move'> {
  return {
    archive: (id) => ask({ step: 'archive', id }),
    note: (observation, scope) => ask({ step: 'note', observation, scope }),
    remove: (kind, id) => ask({ step: 'remove', kind, id }),
    propose: (cause) => ask({ step: 'propose', cause }),
    address: ({ id }) => ask({ step: 'address', id }),
    plan: ({ id }) => ask({ step: 'plan', id }),
    drop: ({ id }) => ask({ step: 'drop', id }),
    waive: ({ id }) => ask({ step: 'waive', id }),
  }
}
