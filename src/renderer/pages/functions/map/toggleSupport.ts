import type { MapReading } from '#renderer/model/sheets/readMap.ts'
import type { ScopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { SheetActions } from '../sheet/sheetPageInputs.ts'

interface Given {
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
  { reading, on, day, actions, undoLast, notify, t }: Given,
  functionId: string,
  sourceId: string,
): void {
  const row = reading.rows.find(({ element }) => element.id === functionId)
  const column = reading.columns.find(({ id }) => id === sourceId)
  if (!row?.leaf || !column) return
  const isLinked = on.ownCoverage(functionId).supportedBy.includes(sourceId)
  const names = { application: column.name, function: row.element.name }
  if (!actions.setCoverage({ type: 'supports', sourceId, functionId, on: !isLinked, day })) {
    // Where nothing was to be written, another scope says that it supports the function.
    if (isLinked) notify(t('map.keptElsewhere', names), 'info')
    return
  }
  const undo = undoLast()
  notify(t(isLinked ? 'map.unlinked' : 'map.linked', names), 'success', {
    label: t('toolbar.undo'),
    onClick() {
      if (!undo()) notify(t('shell.undoPassed'), 'info')
    },
  })
}
