import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { MapReading } from '#renderer/model/sheets/readMap.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { linkedHere } from '../inspector/blocks/linksHere.ts'
import type { SheetActions } from '../writes/sheetActions.ts'

interface Given {
  readonly records: Pick<StoredModel, 'relations'>
  readonly reading: MapReading
  readonly on: Pick<ScopeOnDay, 'ownCoverage'>
  readonly day: string
  readonly actions: Pick<SheetActions, 'setCoverage'>
  undoLast(): () => boolean
  readonly notify: Notify
  readonly t: Translate
}

/** Links a function to an application on the day that is read, or ends that, and says so with a way back. */
export function toggleSupport(
  { records, reading, on, day, actions, undoLast, notify, t }: Given,
  functionId: string,
  sourceId: string,
): void {
  const row = reading.rows.find(({ element }) => element.id === functionId)
  const column = reading.columns.find(({ id }) => id === sourceId)
  if (!row?.leaf || !column) return
  const isLinked = on.ownCoverage(functionId).supportedBy.includes(sourceId)
  const names = { application: column.name, function: row.element.name }
  if (isLinked && !linkedHere({ records, element: row.element, day }, 'supports').has(sourceId)) {
    return notify(t('map.keptElsewhere', names), 'info')
  }
  if (!actions.setCoverage({ type: 'supports', sourceId, functionId, on: !isLinked, day })) return
  const undo = undoLast()
  notify(t(isLinked ? 'map.unlinked' : 'map.linked', names), 'success', {
    label: t('toolbar.undo'),
    onClick() {
      if (!undo()) notify(t('shell.undoPassed'), 'info')
    },
  })
}
