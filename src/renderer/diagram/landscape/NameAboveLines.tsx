import { EdgeLabelRenderer } from '@xyflow/react'
import type { ComponentProps } from 'react'

interface NameAboveLinesProps extends ComponentProps<'div'> {
  readonly name: string
  readonly [data: `data-${string}`]: unknown
}

/** The name of a band or group once more, so that no line runs through it. */
export function NameAboveLines({ name, className = '', ...given }: NameAboveLinesProps) {
  return (
    <EdgeLabelRenderer>
      <div {...given} className={`kit-zone bk-name-above ${className}`} aria-hidden>
        <div className="kit-zone__head">
          <span className="kit-zone__name">{name}</span>
        </div>
      </div>
    </EdgeLabelRenderer>
  )
}
