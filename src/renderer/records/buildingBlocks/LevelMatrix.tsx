import './blockGrids.css'
import type { CSSProperties } from 'react'

import { Matrix, type MatrixProps } from '#renderer/kit/matrix/Matrix.tsx'

/** A matrix whose few columns share the width, with its answer at the end of each row. */
export function LevelMatrix(matrix: Omit<MatrixProps, 'answers' | 'wrapRows'>) {
  const { columns, answer } = matrix
  const tracks = [
    'minmax(12rem, 1.4fr)',
    ...columns.map(() => 'minmax(7rem, 1fr)'),
    ...(answer ? ['minmax(6rem, max-content)'] : []),
  ]
  return (
    <div
      className="rec-levels"
      style={{ '--rec-columns': columns.length, '--rec-tracks': tracks.join(' ') } as CSSProperties}
    >
      <Matrix {...matrix} wrapRows />
    </div>
  )
}
