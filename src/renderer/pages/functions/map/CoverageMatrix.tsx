import './map.css'
import { type CSSProperties, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Matrix } from '#renderer/kit/matrix/Matrix.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'

import { coverageCell, doneBy, rowVerdict } from './coverageCells.tsx'
import { useMapParts } from './mapParts.ts'

/** The column of the group of this scope, whose path may be empty. */
const HERE = ' here'

interface CoverageMatrixProps {
  /** For a picture: all rows, and nothing to press. */
  readonly whole?: boolean
}

/** Functions against the applications that support them. */
export function CoverageMatrix({ whole = false }: CoverageMatrixProps) {
  const { t } = useStrings()
  const { functions, locatedId, mayChange, pick, picked, nameOfScope, toggle } = useMapParts()
  const { reading, folded, foldedAfresh, fold } = functions
  const { rows, columns, groups } = reading
  const nameInList = useApplicationNames()
  const rowOf = useMemo(() => new Map(rows.map((row) => [row.element.id, row])), [rows])
  const columnOf = recordsById(columns)

  const lines = useMemo(
    () =>
      rows.map((row) => {
        const { element, parentId, leaf, depth } = row
        const { id, name } = element
        return {
          id,
          label: name,
          parent: parentId,
          heading: !leaf,
          mark: (
            <i
              data-element-id={id}
              data-top={(depth === 0 && !leaf) || undefined}
              data-gap={(leaf && row.gaps > 0) || undefined}
              data-located={id === locatedId || undefined}
            />
          ),
        }
      }),
    [rows, locatedId],
  )
  const isGrouped = groups.length > 1 || groups.some(({ where }) => where !== undefined)
  const heads = useMemo(
    () =>
      groups.flatMap(({ where, columns: own }) =>
        own.map(({ id, name, known }) => ({
          id,
          label: known ? nameInList({ id, name }) : `${name} (${t('map.unknownApplication')})`,
          ...(isGrouped && { group: where ?? HERE }),
        })),
      ),
    [groups, isGrouped, nameInList, t],
  )
  const bands = useMemo(
    () =>
      isGrouped
        ? groups.map(({ where }) => ({
            id: where ?? HERE,
            label: where === undefined ? t('map.thisScope') : nameOfScope(where),
          }))
        : [],
    [groups, isGrouped, nameOfScope, t],
  )
  const cellOf = useMemo(
    () => (row: string, column: string) => coverageCell(rowOf.get(row)!, columnOf.get(column)!, t),
    [rowOf, columnOf, t],
  )
  const answers = useMemo(
    () => [
      {
        label: t('map.covered'),
        of(id: string) {
          const row = rowOf.get(id)!
          const { words, isGap } = rowVerdict(row, t)
          return (
            <span className="map-verdict" data-gap={isGap || undefined}>
              {row.leaf && isGap && <Mark kind="cov-none" />}
              {words}
            </span>
          )
        },
      },
      {
        label: t('map.people'),
        of(id: string) {
          const row = rowOf.get(id)!
          const names = row.assignedNames.join(', ')
          return <span title={names && t('map.peopleTip', { names })}>{doneBy(row, t)}</span>
        },
      },
    ],
    [rowOf, t],
  )
  const application = picked?.kind === 'application' ? picked.id : undefined
  return (
    <div
      className="map-matrix"
      data-guide="map.grid"
      style={{ '--kit-matrix-head': headWidth(rows) } as CSSProperties}
    >
      <Matrix
        key={foldedAfresh}
        label={t('map.page')}
        rowHeading={t('map.function')}
        rows={lines}
        columns={heads}
        columnGroups={bands}
        groupBand
        rotateHeads
        cellOf={cellOf}
        answers={answers}
        openFoldable
        defaultFoldedRows={whole ? [] : folded()}
        onFoldRow={fold}
        selected={picked?.kind === 'function' ? { row: picked.id, column: '' } : undefined}
        litColumn={application}
        onSelect={({ row }) => pick({ kind: 'function', id: row })}
        onOpenRow={(id) => pick({ kind: 'function', id })}
        onOpenColumn={(id) => pick({ kind: 'application', id })}
        keys={mayChange ? [' '] : undefined}
        onKey={({ row, column }) => toggle(row, column)}
        hint={t('map.keyHint')}
        data-guide="map.matrix"
      />
    </div>
  )
}

/** Wide enough for the longest name, but never so wide that no applications are seen. */
function headWidth(rows: readonly { readonly element: { readonly name: string }; readonly depth: number }[]) {
  const longest = Math.max(0, ...rows.map(({ element }) => element.name.length))
  const deepest = Math.max(0, ...rows.map(({ depth }) => depth))
  return `clamp(10rem, calc(${longest * 0.45}rem + ${deepest} * var(--s-4) + 2.5rem), 26.25rem)`
}
