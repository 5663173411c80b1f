import './cardShell.css'
import type { CSSProperties, ReactNode } from 'react'

import type { CardData } from '../items/boardItems.ts'
import { ElementResizer } from './ElementResizer.tsx'
import { NodeHandles } from './NodeHandles.tsx'

interface CardShellProps {
  readonly data: CardData
  readonly selected: boolean
  readonly look?: CSSProperties
  /** For a card that doesn't mark by itself that it is selected. */
  readonly ring?: boolean
  /** For a card that doesn't mark by itself that it is retired. */
  readonly fades?: boolean
  readonly resizable?: boolean
  readonly children: ReactNode
}

/** What every card has around it: the rings of selection and focus, the handles to resize and connect it. */
export function CardShell({
  data: { element, readOnly, showLifecycle, phase, resizeLimits },
  selected,
  look,
  ring,
  fades,
  resizable = true,
  children,
}: CardShellProps) {
  return (
    <div
      className="bk-shell"
      style={look}
      data-ring={ring}
      data-selected={selected || undefined}
      data-assumed={element.certainty === 'assumed' || undefined}
      data-retired={(fades && showLifecycle && phase === 'retired') || undefined}
    >
      {children}
      {resizable && selected && !readOnly && <ElementResizer id={element.id} limits={resizeLimits} />}
      <NodeHandles connectable={!readOnly} />
    </div>
  )
}
