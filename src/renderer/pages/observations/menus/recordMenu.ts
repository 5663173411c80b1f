import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'

import { openScopeAction, type RecordAction, toMenu } from '../lifecycle/recordAction.tsx'
import { causeBar } from '../readers/cause/causeBar.ts'
import { experimentBar } from '../readers/experiment/experimentBar.ts'
import { observationBar } from '../readers/observation/observationBar.ts'
import type { ReaderContext } from '../readers/readerContext.ts'
import type { HeldRecord } from '../readers/selectedRecord.ts'
import { solutionBar } from '../readers/solution/solutionBar.ts'
import { solutionSteps } from '../readers/solution/solutionSteps.ts'

/** All that can be done with a record, as its reader offers it too. */
export function recordMenu(held: HeldRecord, reader: ReaderContext): readonly MenuEntry[] {
  const { scope } = held
  const { t, openScope, nameOfScope } = reader
  const steps =
    held.kind === 'solution' && scope === undefined ? solutionSteps(held.record, reader) : undefined
  const acts = toMenu(recordBar(held, reader), steps)
  const ways = [
    ...(scope === undefined
      ? []
      : toMenu([openScopeAction(nameOfScope(scope), t, () => openScope(scope, held.record.id))])),
    { label: t('common.copyLink'), onSelect: () => reader.copyLink(held) },
  ]
  return acts.length > 0 ? [...acts, { line: true }, ...ways] : ways
}

function recordBar(held: HeldRecord, reader: ReaderContext): readonly RecordAction[] {
  switch (held.kind) {
    case 'cause':
      return causeBar(held, reader)
    case 'experiment': {
      const { moves, actions } = experimentBar(held, reader)
      return [...moves, ...actions]
    }
    case 'observation':
      return observationBar(held, reader)
    case 'solution':
      return solutionBar(held, reader)
  }
}
