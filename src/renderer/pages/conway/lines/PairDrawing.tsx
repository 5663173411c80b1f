/*
 * Draws two units as columns, with the interfaces between them as paths and as words in the
 * middle. The lines of the pair decide which cards are marked and what routesOver works on; once
 * the stage is there, useRoutes measures the cards and the routes go to LinePaths.
 */
import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LineLabel } from '#renderer/kit/lines/LineLabel.tsx'

import { useConway } from '../conwayParts.ts'
import { linesOfPair } from '../onMap.ts'
import type { PairEnds } from '../pairId.ts'
import { straightPath } from './lanePath.ts'
import { LinePaths } from './LinePaths.tsx'
import { UnitColumn } from './UnitColumn.tsx'
import { type DrawnBoxes, useRoutes } from './useRoutes.ts'

/**
 * Limits the words, not the paths: of six lines, four are named and the other 2 are given as a
 * number.
 */
const MOST_WORDS = 4

/** Two units beside each other, with what runs between them. */
export function PairDrawing({ a, b }: PairEnds) {
  const { t } = useStrings()
  const { here, map } = useConway()
  const [stage, setStage] = useState<HTMLElement | null>(null)
  const lines = useMemo(() => linesOfPair(map, a, b), [map, a, b])
  // Kept while the lines are the same, because useRoutes measures again whenever it gets another
  // function.
  const routesOver = useMemo(
    () => (boxes: DrawnBoxes) =>
      lines.flatMap((line) => {
        // A line without a measured card at both ends gets no path, though it still counts among
        // the words.
        const source = boxes.cards.get(line.flow.sourceId)
        const target = boxes.cards.get(line.flow.targetId)
        return source && target ? [{ line, points: straightPath(source, target) }] : []
      }),
    [lines],
  )
  const routes = useRoutes(stage, routesOver)
  const marked = new Set(lines.flatMap(({ flow }) => [flow.sourceId, flow.targetId]))
  return (
    <div ref={setStage} className="conway__pair">
      <LinePaths routes={routes} />
      <UnitColumn markedFirst unitId={a} marked={marked} />
      <div className="conway__words">
        {lines.slice(0, MOST_WORDS).map(({ flow }) => (
          <LineLabel key={flow.id} words={`${here.name(flow.sourceId)} → ${here.name(flow.targetId)}`} />
        ))}
        {lines.length > MOST_WORDS && (
          <small>{t('conway.moreLines', { count: lines.length - MOST_WORDS })}</small>
        )}
      </div>
      <UnitColumn markedFirst unitId={b} marked={marked} />
    </div>
  )
}
