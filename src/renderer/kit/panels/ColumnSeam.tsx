import { SeamResizer } from './SeamResizer.tsx'

interface ColumnSeamProps {
  /** Where the column lies. */
  readonly region: 'before' | 'after'
  readonly label: string
  readonly width: number
  /** In pixels. */
  readonly limits: { readonly default: number; readonly min: number; readonly max: number }
  readonly onWidth: (width: number) => void
}

/** The seam beside a column, by which a person makes it wider or narrower. */
export function ColumnSeam({ width, limits, onWidth, ...seam }: ColumnSeamProps) {
  return (
    <SeamResizer
      {...seam}
      orientation="vertical"
      value={width}
      min={limits.min}
      max={limits.max}
      defaultValue={limits.default}
      onChange={onWidth}
    />
  )
}
