import { EdgeLabelRenderer } from '@xyflow/react'
import type { HTMLAttributes, MouseEvent, Ref } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { LineLabel } from '#renderer/kit/lines/LineLabel.tsx'

import { useRouteEditing } from '../canvas/routeEditingContext.ts'
import type { LineData } from '../items/boardItems.ts'
import { LabelField } from './LabelField.tsx'
import type { LabelEditing } from './useLabelEditing.ts'
import { useThresholdDrag } from './useThresholdDrag.ts'

interface LineChipProps {
  readonly ref: Ref<HTMLDivElement>
  readonly id: string
  readonly data: LineData
  readonly at: Point
  readonly picked: boolean
  readonly dimmed: boolean
  readonly inFocus: boolean
  readonly raised: boolean
  readonly label: LabelEditing
  readonly hover: Pick<HTMLAttributes<HTMLElement>, 'onMouseEnter' | 'onMouseLeave'>
  /** Shows the label elsewhere, or where it was again. */
  readonly onDrag: (at: Point | undefined) => void
}

/** The label of a line on its board: it is dragged, pressed twice to write in it, and has the menu of its line. */
export function LineChip({
  id,
  data,
  at,
  picked,
  dimmed,
  inFocus,
  raised,
  label,
  hover,
  ref,
  onDrag,
}: LineChipProps) {
  const editing = useRouteEditing()
  const hasWords = Boolean(data.label || data.protocol)
  const onPointerDown = useThresholdDrag({
    onMove: (_, { clientX, clientY }) => onDrag(editing.toFlowPosition({ x: clientX, y: clientY })),
    onDrop({ clientX, clientY }) {
      onDrag(undefined)
      editing.setLabelPosition(id, editing.toFlowPosition({ x: clientX, y: clientY }))
    },
    // Only a line that is chosen asks for words.
    onClick: () => (hasWords ? editing.selectConnection(id) : label.open()),
    onCancel: () => onDrag(undefined),
  })
  const onContextMenu = (event: MouseEvent) => {
    event.preventDefault()
    event.stopPropagation()
    editing.openEdgeMenu(id, { x: event.clientX, y: event.clientY })
  }

  const onDoubleClick = (event: MouseEvent) => {
    if (hasWords) {
      // The line would take it too: for a bend, or to lead inside an application.
      event.stopPropagation()
      label.open()
    } else {
      // The place for a label came under the pointer by the first press, so both are meant for the line.
      label.close()
    }
  }

  return (
    <EdgeLabelRenderer>
      <div
        ref={ref}
        className="bk-edge-chip nodrag nopan"
        data-testid={`edge-label-${id}`}
        data-up={raised || undefined}
        data-focus={inFocus || undefined}
        data-picked={picked || undefined}
        data-editing={label.isOpen || undefined}
        data-readonly={editing.readOnly || undefined}
        style={{ left: at.x, top: at.y }}
        {...hover}
        onDoubleClick={onDoubleClick}
        {...(!editing.readOnly && !label.isOpen && { onPointerDown, onContextMenu })}
      >
        {label.isOpen ? (
          <LabelField lineId={id} label={data.label} onClose={label.close} />
        ) : (
          <EdgeWords data={data} picked={picked} dimmed={dimmed} />
        )}
      </div>
    </EdgeLabelRenderer>
  )
}

interface EdgeWordsProps {
  readonly data: Pick<LineData, 'label' | 'number' | 'protocol'>
  readonly picked: boolean
  readonly dimmed: boolean
}

/** What the label of a line says; one without words says that some may be written. */
function EdgeWords({ data: { label, protocol, number }, picked, dimmed }: EdgeWordsProps) {
  const { t } = useStrings()
  const said = [label, protocol].filter(Boolean).join(' · ')
  return (
    <LineLabel
      words={label || (protocol ? '' : t('edge.labelHint'))}
      placeholder={said === ''}
      how={protocol || undefined}
      number={number}
      picked={picked}
      dimmed={dimmed}
      title={said || undefined}
    />
  )
}
