import './viewBar.css'
import type { ReactNode } from 'react'

import { guideMarks } from '../guide/guideMarks.ts'
import { useStrings } from '../language/useStrings.ts'
import { WINDOW_BAR } from '../pages/windowBar.ts'

const START = ['reading', 'add', 'arrange', 'show', 'colour', 'day'] as const
const END = ['find', 'exportAs', 'more'] as const

type Slots = { readonly [Slot in (typeof END | typeof START)[number]]?: ReactNode }

interface ViewBarProps extends Slots {
  readonly label?: string
  /** It stands in another bar. */
  readonly flush?: boolean
  /** It is the top bar of the window. */
  readonly windowBar?: boolean
  readonly 'data-guide'?: string
}

/** How a view is read, and what can be done to it: the same things at the same place over every view. */
export function ViewBar({ label, flush, windowBar = false, 'data-guide': guide, ...slots }: ViewBarProps) {
  const { t } = useStrings()
  const drawn = (names: readonly (keyof Slots)[]) =>
    names.map((name) => <Slot key={name}>{slots[name]}</Slot>)
  return (
    <div
      className={windowBar ? `kit-viewbar ${WINDOW_BAR}` : 'kit-viewbar'}
      role="group"
      aria-label={label ?? t('kit.viewbar.label')}
      data-flush={flush ? '' : undefined}
      data-guide={guide}
      {...guideMarks.bar}
    >
      <div className="kit-viewbar__start">{drawn(START)}</div>
      <div className="kit-viewbar__end">{drawn(END)}</div>
    </div>
  )
}

const Slot = ({ children }: { readonly children: ReactNode }) => children
