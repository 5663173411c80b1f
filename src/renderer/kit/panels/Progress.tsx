import './progress.css'

export interface ProgressProps {
  value?: number | undefined
  /** Without it nobody knows how long it takes. */
  max?: number | undefined
  label?: string | undefined
}

export function Progress({ value = 0, max = 0, label }: ProgressProps) {
  const known = max > 0
  const done = Math.min(value, max)
  return (
    <div
      role="progressbar"
      aria-label={label}
      className="kit-progress"
      data-unknown={!known || undefined}
      {...(known && { 'aria-valuemin': 0, 'aria-valuemax': max, 'aria-valuenow': done })}
    >
      <i style={{ width: known ? `${(100 * done) / max}%` : '100%' }} />
    </div>
  )
}
