import './picture.css'
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** Each drawing by the text key of what it means. */
export type LegendRows = Readonly<Record<string, ReactNode>>

export function Legend({ rows }: { readonly rows: LegendRows }) {
  const { t } = useStrings()
  return (
    <dl className="obs-legend">
      {Object.entries(rows).map(([key, drawing]) => (
        <div key={key}>
          <dt>{drawing}</dt>
          <dd>{t(key)}</dd>
        </div>
      ))}
    </dl>
  )
}
