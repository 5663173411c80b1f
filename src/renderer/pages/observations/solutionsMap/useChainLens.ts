import { useSeamWidth } from '#renderer/shell/preferences/useSeamWidth.ts'

import type { Lens, Stage } from '../opening/stageLanding.ts'

/** Kept as numbers, beside the widths of panels. */
const KEPT = { map: 1, list: 2 } as const satisfies Readonly<Record<Lens, number>>

const HAS_MAP: ReadonlySet<Stage> = new Set(['analysis', 'solutions'])

interface ChainLens {
  readonly lens: Lens
  /** Absent on a stage that is only a list. */
  readonly press?: (lens: Lens) => void
}

/** Whether a stage is looked at as a list or as a map. A lens that the place names goes before the one kept. */
export function useChainLens(stage: Stage, named: Lens | undefined): ChainLens {
  const [analysis, keepAnalysis] = useSeamWidth('observations.lens.analysis', KEPT.map)
  const [solve, keepSolve] = useSeamWidth('observations.lens.solve', KEPT.list)
  if (!HAS_MAP.has(stage)) return { lens: 'list' }

  const [kept, keep] = stage === 'analysis' ? [analysis, keepAnalysis] : [solve, keepSolve]
  return {
    lens: named ?? (kept === KEPT.list ? 'list' : 'map'),
    press: (lens) => keep(KEPT[lens]),
  }
}
