import type { CSSProperties } from 'react'

import { useStrings } from '../language/useStrings.ts'
import type { MatrixAnswer, MatrixColumnGroup } from './matrixRecords.ts'
import { type DrawnColumn, groupOf, isGroupEdge } from './matrixShape.ts'

interface MatrixHeadsProps {
  rowHeading: string
  columns: readonly DrawnColumn[]
  groups: readonly MatrixColumnGroup[]
  answers: readonly MatrixAnswer[]
  band: boolean
  /** The column of the grid's tab stop, when it lies in the heads. */
  stop: number | undefined
  isCrossed: (index: number) => boolean
  opens: boolean
}

export function MatrixHeads({
  rowHeading,
  columns,
  groups,
  answers,
  band,
  stop,
  isCrossed,
  opens,
}: MatrixHeadsProps) {
  const { t } = useStrings()
  return (
    <div role="rowgroup" className="kit-matrix__heads">
      {band && <GroupBand columns={columns} groups={groups} answers={answers.length} />}
      <div role="row" className="kit-matrix__row" data-row={-1}>
        <div role="columnheader" className="kit-matrix__corner">
          {rowHeading}
        </div>
        {answers.map((answer, index) => (
          <div
            key={answer.label}
            role="columnheader"
            className="kit-matrix__answer"
            style={{ '--answer': index } as CSSProperties}
          >
            {answer.label}
          </div>
        ))}
        {columns.map((column, index) => (
          <div
            key={column.kind + column.id}
            role="columnheader"
            className="kit-matrix__head"
            tabIndex={stop === index ? 0 : -1}
            aria-expanded={groupOf(column) === undefined ? undefined : column.kind === 'column'}
            data-edge={isGroupEdge(columns, index) || undefined}
            data-crossed={isCrossed(index) || undefined}
            data-opens={(opens && column.kind === 'column') || undefined}
            title={column.kind === 'folded' ? `${column.label} (${column.hides})` : column.label}
          >
            {column.kind === 'folded' ? (
              <span>
                {column.short ?? t('kit.matrix.foldedColumn', { group: column.label, count: column.hides })}
              </span>
            ) : (
              <>
                <span>{column.label}</span>
                {column.mark}
                {column.under !== undefined && <small>{column.under}</small>}
              </>
            )}
          </div>
        ))}
      </div>
    </div>
  )
}

interface GroupBandProps {
  columns: readonly DrawnColumn[]
  groups: readonly MatrixColumnGroup[]
  answers: number
}

/** One span over each run of columns of the same group. */
function GroupBand({ columns, groups, answers }: GroupBandProps) {
  const starts = columns.flatMap((column, index) => {
    const joins = index > 0 && groupOf(column) !== undefined && !isGroupEdge(columns, index)
    return joins ? [] : [index]
  })
  return (
    <div role="row" className="kit-matrix__row kit-matrix__band">
      <div role="gridcell" aria-colspan={1 + answers} style={{ gridColumn: `span ${1 + answers}` }} />
      {starts.map((start, at) => {
        const span = (starts[at + 1] ?? columns.length) - start
        const id = groupOf(columns[start])
        const label = groups.find((group) => group.id === id)?.label
        return (
          <div
            key={start}
            role={label === undefined ? 'gridcell' : 'columnheader'}
            aria-colspan={span}
            style={{ gridColumn: `span ${span}` }}
            title={label}
            data-group={label === undefined ? undefined : id}
          >
            {label}
          </div>
        )
      })}
    </div>
  )
}
