import './cardShell.css'
import type { CSSProperties, ReactNode } from 'react'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'

import type { ResizeLimits } from '../items/boardItems.ts'
import { ElementResizer } from './ElementResizer.tsx'
import { LifecycleBadge } from './LifecycleBadge.tsx'
import { NodeHandles } from './NodeHandles.tsx'

interface CardShellProps {
  readonly element: Element
  readonly phase?: LifecyclePhase
  readonly selected: boolean
  readonly readOnly: boolean
  readonly showLifecycle: boolean
  readonly resizeLimits?: ResizeLimits
  readonly look?: CSSProperties
  /** Off where the card marks by itself that it is selected. */
  readonly selectionRing?: boolean
  readonly lifecycleBadge?: boolean
  readonly children: ReactNode
}

/** What every card has around it: the rings of selection and focus, the handles to resize and connect it. */
export function CardShell({
  element,
  phase = element.lifecycle,
  selected,
  readOnly,
  showLifecycle,
  resizeLimits,
  look,
  selectionRing = true,
  lifecycleBadge = true,
  children,
}: CardShellProps) {
  return (
    <>
      <div
        className="bk-shell"
        style={look}
        data-ring={selectionRing || undefined}
        data-selected={selected || undefined}
        data-assumed={element.certainty === 'assumed' || undefined}
        data-retired={(showLifecycle && phase === 'retired') || undefined}
      >
        {children}
        {selected && !readOnly && resizeLimits && <ElementResizer id={element.id} limits={resizeLimits} />}
        <NodeHandles connectable={!readOnly} />
      </div>
      {lifecycleBadge && <LifecycleBadge lifecycle={phase} show={showLifecycle} />}
    </>
  )
}
