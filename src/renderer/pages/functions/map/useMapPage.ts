import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useLocated } from '#renderer/kit/pages/useLocated.ts'
import { settingsOf } from '#renderer/model/boards/boardSettings.ts'
import { undoStep } from '#renderer/session/undoStep.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useLens } from '../sheet/state/useLens.ts'
import { useRecords } from '../sheet/state/useRecords.ts'
import { useSheetActions } from '../writes/sheetActions.ts'
import type { MapPageInputs, MapParts, MapPick } from './mapParts.ts'
import { toggleSupport } from './toggleSupport.ts'
import { useMapDay } from './useMapDay.ts'
import { useMapRows } from './useMapRows.ts'

/** Gathers what the page of a map works with. */
export function useMapPage(inputs: MapPageInputs, page: Element | null): MapParts {
  const { map } = inputs
  const actions = useSheetActions()
  const { t } = useStrings()
  const { notify } = useParts().services.toasts
  const { dispatch, history, model, readOnly, undo } = useScopeSession()
  const writable = !readOnly
  const records = useRecords(model)
  const time = useMapDay(map, model.diagrams)
  const { day } = time
  const lensed = useLens(records, { colour: undefined, day })
  const functions = useMapRows(map, lensed.on, records.elements)
  const [picked, pick] = useState<MapPick>()
  const { locatedId, locate } = useLocated(page, (id) => pick({ kind: 'function', id }))
  return {
    ...inputs,
    ...lensed,
    writable,
    actions,
    records,
    time,
    functions,
    maps: model.diagrams.filter(({ kind }) => kind === 'map'),
    updateMap: (patch) => void dispatch({ type: 'diagram.update', id: map.id, patch }),
    settle(patch) {
      const said = Object.entries({ ...settingsOf(map), ...patch }).filter(([, value]) => value !== undefined)
      dispatch({ type: 'diagram.settings', id: map.id, settings: Object.fromEntries(said) })
    },
    picked,
    pick,
    bringOn(id) {
      functions.reveal(id)
      locate(id)
    },
    locatedId,
    mayChange: writable && !time.looking,
    toggle(functionId, applicationId) {
      const { reading } = functions
      const { on } = lensed
      const undoLast = () => undoStep({ history, undo })
      toggleSupport({ records, reading, on, day, actions, undoLast, notify, t }, functionId, applicationId)
    },
  }
}
