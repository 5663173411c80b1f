import { useCallback, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Matrix } from '#renderer/kit/matrix/Matrix.tsx'

import { useConway } from '../conwayParts.ts'
import { pairId } from '../pairId.ts'
import { cellOfPair, gridShape, NOBODY } from './gridShape.ts'
import { pairCell } from './pairCell.tsx'

/** Units against units: each cell says how two of them stand. */
export function ConwayGrid() {
  const { t } = useStrings()
  const { choose, choosePair, chosen, map, nameOf, pairs } = useConway()
  const markOf = useMarkOf()
  const shape = useMemo(() => gridShape(map), [map])
  const cells = useMemo(
    () =>
      new Map(
        pairs.flatMap((pair) => {
          const cell = pairCell(pair, t)
          return [
            [pairId(pair.a, pair.b), cell],
            [pairId(pair.b, pair.a), cell],
          ]
        }),
      ),
    [pairs, t],
  )
  const cellOf = useCallback((row: string, column: string) => cells.get(pairId(column, row)), [cells])
  const absent = useCallback((row: string, column: string) => !shape.hasCell(row, column), [shape])
  const headed = (id: string) => ({
    id,
    label: nameOf(id === NOBODY ? undefined : id),
    mark: markOf(id),
  })
  if (shape.rows.length === 0 || shape.columns.length === 0) return null

  const unitId = chosen.kind === 'unit' ? chosen.id : undefined
  return (
    <div className="conway__grid">
      <Matrix
        rotateHeads
        label={t('conway.gridLabel')}
        rowHeading=""
        rows={shape.rows.map(headed)}
        columns={shape.columns.map(headed)}
        cellOf={cellOf}
        absent={absent}
        selected={
          chosen.kind === 'pair'
            ? cellOfPair(shape, chosen)
            : unitId !== undefined && shape.rows.includes(unitId)
              ? { row: unitId, column: '' }
              : undefined
        }
        litColumn={unitId}
        onSelect={({ row, column }) => choosePair(column, row === NOBODY ? undefined : row)}
        onOpenRow={(row) => {
          if (row !== NOBODY) choose(row)
        }}
        onOpenColumn={choose}
        data-guide="conway.grid"
      />
    </div>
  )
}

/** What stands beside the name of a unit: that it owns too much, and that the person works in it. */
function useMarkOf() {
  const { t } = useStrings()
  const { shown, you } = useConway()
  const overLimit = useMemo(
    () => new Set(shown.flatMap((found) => (found.kind === 'overLimit' ? [found.unitId] : []))),
    [shown],
  )
  return (id: string) =>
    (overLimit.has(id) || you.has(id)) && (
      <>
        {overLimit.has(id) && <Mark kind="review" label={t('conway.state.overLimit')} />}
        {you.has(id) && <small>{t('unit.you')}</small>}
      </>
    )
}
