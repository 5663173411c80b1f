import { useCallback, useEffect, useMemo, useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Matrix } from '#renderer/kit/matrix/Matrix.tsx'

import { useConway } from '../conwayParts.ts'
import { pairId } from '../pairId.ts'
import { cellOfPair, type GridShape, gridShape, NOBODY } from './gridShape.ts'
import { pairCell } from './pairCell.tsx'

/** Units against units: each cell says how two of them stand. */
export function ConwayGrid() {
  const { t } = useStrings()
  const { choose, choosePair, chosen, map, pairs } = useConway()
  const shape = useMemo(() => gridShape(map), [map])
  const { rows, columns } = useHeads(shape)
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
  const grid = useRef<HTMLDivElement>(null)
  const pair = chosen.kind === 'pair' ? pairId(chosen.a, chosen.b) : undefined
  useEffect(() => {
    // The pair's drawing takes room from the grid, and a pair may be chosen elsewhere than in it.
    const cell = pair === undefined ? undefined : grid.current?.querySelector('[aria-selected="true"]')
    cell?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [pair])
  if (shape.rows.length === 0 || shape.columns.length === 0) return null

  const unitId = chosen.kind === 'unit' ? chosen.id : undefined
  return (
    <div ref={grid} className="conway__grid">
      <Matrix
        rotateHeads
        wrapRows
        label={t('conway.gridLabel')}
        rowHeading=""
        rows={rows}
        columns={columns}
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

/** The units by name, with a mark on those that own too much and a word on those in which the person works. */
function useHeads({ rows, columns }: GridShape) {
  const { t } = useStrings()
  const { here, shown, you } = useConway()
  return useMemo(() => {
    const overLimit = new Set(shown.flatMap((found) => (found.kind === 'overLimit' ? [found.unitId] : [])))
    const headed = (id: string) => ({
      id,
      label: id === NOBODY ? t('conway.noOwnerRow') : here.name(id),
      mark: (
        <>
          {overLimit.has(id) && <Mark kind="review" label={t('conway.state.overLimit')} />}
          {you.has(id) && <small>{t('unit.you')}</small>}
        </>
      ),
    })
    return { rows: rows.map(headed), columns: columns.map(headed) }
  }, [rows, columns, here, shown, you, t])
}
