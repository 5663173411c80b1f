import { useEffect, useEffectEvent, useMemo, useRef } from 'react'

import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'

import { placeIdOf } from '../analysis/recordKeys.ts'
import { type HeldRecord, resolveSelected } from '../readers/selectedRecord.ts'
import { useChainLens } from '../solutionsMap/useChainLens.ts'
import { landingFor, type Lens, type Stage, stageOfTab } from './stageLanding.ts'

export interface StagePlace {
  readonly stage: Stage
  readonly lens: Lens
  /** Absent on a stage that is only a list. */
  readonly pressLens?: (lens: Lens) => void
  readonly selectedKey?: string | undefined
  /** Nothing where the record is gone. */
  readonly selected?: HeldRecord | undefined
  select(key: string | undefined): void
  /** Goes to a stage, and to a record on it. */
  show(stage: Stage, key?: string): void
}

/** Where the page stands, read from the place. `arrived` hears of a record that somebody was led to from elsewhere. */
export function useOpening(
  work: IndexedAnalysis,
  below: readonly IndexedAnalysis[],
  arrived: (key: string | undefined) => void,
): StagePlace {
  const { id, tab } = usePlace()
  const choose = useChoose()
  const landing = useMemo(
    () => (id === undefined ? undefined : landingFor(id, work, below)),
    [id, work, below],
  )
  const named = stageOfTab(tab)
  const stage = named.stage ?? landing?.stage ?? 'register'
  const { lens, press } = useChainLens(stage, named.lens)
  const selectedKey = landing?.key

  const picked = useRef<string>(undefined)
  const land = useEffectEvent(() => arrived(selectedKey))
  useEffect(() => {
    if (picked.current !== (id ?? '')) land()
    picked.current = id ?? ''
  }, [id])

  const stand = (at: string, key: string | undefined) => {
    const next = key && placeIdOf(key)
    picked.current = next ?? ''
    choose({ id: next, tab: at })
  }
  return {
    stage,
    lens,
    ...(press && {
      pressLens: (next) => {
        press(next)
        stand(stage, undefined)
      },
    }),
    selectedKey,
    selected: selectedKey === undefined ? undefined : resolveSelected(selectedKey, work, below),
    select: (key) => stand(named.stage ? tab! : stage, key),
    show: (next, key) => stand(next, key),
  }
}
