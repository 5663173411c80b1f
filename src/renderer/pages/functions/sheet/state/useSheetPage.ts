import { useMemo, useRef, useState } from 'react'

import { useLocated } from '#renderer/kit/pages/useLocated.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { readSheet } from '#renderer/model/sheets/readSheet.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { foldKey } from '#renderer/shell/folds/sessionFolds.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { given } from '#shared/given.ts'

import { sheetClaims } from '../../answers/sheetClaims.ts'
import type { PosterHandle } from '../../poster/posterTypes.ts'
import { usePosterActions } from '../../writes/posterActions.ts'
import { useSheetActions } from '../../writes/sheetActions.ts'
import type { SheetPageInputs } from '../sheetPageInputs.ts'
import type { SheetDialog, SheetParts } from '../sheetParts.ts'
import { useFinder } from './useFinder.ts'
import { useLens } from './useLens.ts'
import { usePageSelection } from './usePageSelection.ts'
import { useRail } from './useRail.ts'
import { useRecords } from './useRecords.ts'
import { useSheetPlace } from './useSheetPlace.ts'

/** Gathers what the page of a sheet works with. */
export function useSheetPage(inputs: SheetPageInputs, page: Element | null): SheetParts {
  const { sheet } = inputs
  const { current, dispatch, model, readOnly } = useScopeSession()
  const actions = useSheetActions(sheet.id)
  const poster = usePosterActions(sheet.id)
  const writable = !readOnly
  const { s, toasts } = useParts().services
  const { notify } = toasts
  const records = useRecords(model)
  const place = useSheetPlace(sheet, records)
  const lensed = useLens(records, place)
  const { index, scope, nameOfScope, on } = lensed
  const mayChange = writable && !place.looking

  const selection = usePageSelection(foldKey(scope, sheet.id, 'folds'))
  const rail = useRail(
    records.elements,
    foldKey(scope, sheet.id, 'rail'),
    mayChange && sheet.showActors !== false,
  )
  const { areas, journeyId, lanes, showActors } = sheet
  const laidOut = useMemo(
    () => readSheet(given({ areas, journeyId, lanes, showActors }), on, rail.options),
    [areas, journeyId, lanes, showActors, on, rail.options],
  )
  const claims = useMemo(
    () =>
      scope === ROOT_SCOPE
        ? undefined
        : sheetClaims({
            index,
            scope,
            sheetId: sheet.id,
            session: { current, dispatch },
            notify,
            s,
            nameOfScope,
          }),
    // What may be taken up changes with the elements that the scope holds.
    // oxlint-disable-next-line react/exhaustive-deps
    [index, scope, sheet.id, current, dispatch, notify, s, nameOfScope, records.elements],
  )

  const posterHandle = useRef<PosterHandle>(null)
  const { locatedId, locate } = useLocated(page, selection.select)
  const bringOn = (id: string) => {
    locate(id)
    posterHandle.current?.bringOn(id)
  }
  const finder = useFinder(laidOut, sheet.poster?.items, bringOn)
  const [only, setOnly] = useState<string>()
  const [dialog, openDialog] = useState<SheetDialog>()
  const { addArea, addJourney } = actions
  return {
    ...inputs,
    ...lensed,
    writable,
    actions,
    poster,
    records,
    place,
    laidOut,
    claims,
    selection,
    rail,
    finder,
    only,
    setOnly,
    author: mayChange ? { addArea, addJourney, made: selection.made } : undefined,
    bringOn,
    locatedId,
    dialog,
    openDialog,
    posterHandle,
  }
}
