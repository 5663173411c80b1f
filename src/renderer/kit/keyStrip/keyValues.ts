import type { ReactNode } from 'react'

import type { MarkKind } from '../marks/drawnMarks.tsx'
import type { ColourToken } from '../theme/tokens.ts'

/** What one colour or mark on a picture means. */
export interface KeyStripValue {
  readonly id: string
  readonly label: string
  readonly count?: number
  /** Drawn before the label: the first of these that is given, or the swatch of a colour. */
  readonly shown?: ReactNode
  readonly sample?: ReactNode
  readonly mark?: MarkKind
  readonly colour?: string
  readonly swatch?: ColourToken
}

const KEY_AT_MOST = 6
/** Stands for all values that the key has no room for. */
const OTHER_VALUE = 'other'

/** The values that most have, and the rest as one. */
export function keyValues(values: readonly KeyStripValue[], otherLabel: string): readonly KeyStripValue[] {
  const ordered = values.toSorted((one, other) => (other.count ?? 0) - (one.count ?? 0))
  if (ordered.length <= KEY_AT_MOST) return ordered
  const rest = ordered.splice(KEY_AT_MOST - 1)
  const count = rest.reduce((sum, value) => sum + (value.count ?? 0), 0)
  return [...ordered, { id: OTHER_VALUE, label: otherLabel, count }]
}
