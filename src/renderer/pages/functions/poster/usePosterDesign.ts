import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { wouldCycle } from '#renderer/model/elements/wouldCycle.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { POSTER_COLUMN_ID } from '#renderer/model/sheets/poster/firstLayout.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { type SheetParts, useSheetParts } from '../sheet/sheetParts.ts'
import type { NewElement } from '../writes/sheetActions.ts'
import type { PosterDesign } from './posterTypes.ts'

/** What only the poster's own screen knows. */
export interface DesignGiven extends Pick<PosterDesign, 'pickAt'> {
  /** Something was pressed. */
  readonly onPressed: () => void
}

interface Now extends DesignGiven {
  readonly parts: SheetParts
  readonly t: Translate
}

/** What people do with a poster that they design; nothing for those who only read it. Stays the same meanwhile. */
export function usePosterDesign(acts: DesignGiven): PosterDesign | undefined {
  const { t } = useStrings()
  const parts = useSheetParts()
  const latest = useLatest<Now>({ ...acts, parts, t })
  const isDesigned = parts.author !== undefined && parts.place.tab === 'design'
  const { kept } = parts.rail.options
  return useMemo(() => {
    if (!isDesigned) return undefined
    return { keptOnRail: kept ?? new Set<string>(), ...designOf(() => latest.current) }
  }, [isDesigned, kept, latest])
}

function designOf(now: () => Now): Omit<PosterDesign, 'keptOnRail'> {
  const add = (seed: NewElement) => {
    const { parts } = now()
    const id = parts.actions.addElement(seed)
    parts.selection.made(id)
    return id
  }
  return {
    onPress(id, adding) {
      const { onPressed, parts } = now()
      const { pick, picked, select } = parts.selection
      onPressed()
      if (id === undefined || !adding) {
        pick(new Set(id === undefined ? [] : [id]))
        return false
      }
      pick(toggled(picked, id))
      select(id)
      return true
    },
    pickTiles: (ids) => now().parts.selection.pick(new Set(ids)),
    pickAt: (kind, tile) => now().pickAt(kind, tile),

    addUnder(parentId, kind) {
      const { parts, t } = now()
      if (kind === 'capability') {
        add({ kind: 'function', name: t('sheet.nameCapability'), parentId })
        return
      }
      const id = add({ kind: 'function', name: t('sheet.nameGrouping'), parentId })
      // A function is drawn as a grouping once it holds another.
      if (id === undefined) return
      parts.actions.addElement({ kind: 'function', name: t('sheet.nameCapability'), parentId: id })
    },
    addStep(parentId, lane) {
      add({ kind: 'step', name: now().t('sheet.nameStep'), parentId, ...given({ lane }) })
    },
    addPhase(parentId) {
      add({ kind: 'step', name: now().t('sheet.namePhase'), parentId })
    },
    addStakeholder(parentId) {
      add({ kind: 'actor', name: now().t('sheet.nameStakeholder'), parentId })
    },
    addGroup() {
      add({ kind: 'actor', name: now().t('sheet.nameGroup') })
    },
    addLane: () => now().parts.openDialog('lane'),
    chooseIcon: (iconOf) => now().parts.openDialog({ iconOf }),

    nameOf(id) {
      const { parts, t } = now()
      if (id === POSTER_COLUMN_ID) return t('sheet.stakeholders')
      const item = parts.sheet.poster?.items?.find((each) => each.id === id)
      return item ? (item.text ?? item.alt ?? '') : parts.reading.nameOf(id)
    },
    place: (layout, moved) => now().parts.poster.place(layout, moved),
    cell: (id, cell) => now().parts.poster.cell(id, cell),
    refusal(functionId, targetId) {
      const { parts, t } = now()
      const owner = parts.ownerOf(functionId)
      if (owner) return t('standIn.definedIn', { scope: owner.label })
      return wouldCycle(parts.records.elements, functionId, targetId) ? t('sheet.parentCycle') : undefined
    },
    moveTile: (id, parentId) => now().parts.actions.updateElement(id, { parentId }),
    writeNote(id, text) {
      const { poster } = now().parts
      if (text.trim() === '') poster.removeItem(id)
      else poster.updateItem(id, { text })
    },
    takeOff: (id) => now().parts.poster.removeItem(id),
  }
}
