import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useEscape } from '#renderer/kit/pages/useEscape.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import { SlotHolders } from '#renderer/records/peopleMoves/SlotHolders.tsx'

import type { OperatingItem } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { ItemReader } from './ItemReader.tsx'
import { KIND_WORD } from './kindWord.ts'
import { focusFirstCell, focusItem, focusSlot } from './readerFocus.ts'
import { ReaderFoot } from './ReaderFoot.tsx'
import { ReaderMore } from './ReaderMore.tsx'
import { SlotPanel } from './SlotPanel.tsx'
import { useItemName } from './useItemName.ts'

interface OperatingPanelProps {
  readonly item: OperatingItem
  readonly part: string | undefined
  readonly width: number
}

/** Reads the picked record beside the structure or the matrix, and one role of a unit type in its place. */
export function OperatingPanel({ item, part, width }: OperatingPanelProps) {
  const { t } = useStrings()
  const { landInScopes, naming, readOnly, select } = useOperating()
  const renaming = useItemName(item)
  const panel = useRef<HTMLDivElement>(null)
  const [slot, openSlot] = useState<OpenSlot>()
  const [takenOut, takeOut] = useState<string>()
  const { id } = item.item
  const slots = item.kind === 'unitType' ? item.item.slots : []
  const opened = slot && placeNow(slot, slots)

  const pageAround = () => panel.current?.closest<HTMLElement>('.operating-body')

  /** Whoever has named a new row of the matrix by the keys goes on to its letters. */
  function rename(next: string) {
    const isByKey = panel.current?.contains(document.activeElement)
    const page = pageAround()
    renaming.onRename?.(next)
    // The name itself gives the focus back first.
    if (page && isByKey && naming?.id === id && naming.isNew) setTimeout(() => focusFirstCell(page, id))
  }
  function close() {
    const page = pageAround()
    const hadFocus = panel.current?.contains(document.activeElement)
    select(undefined)
    if (page && hadFocus) requestAnimationFrame(() => focusItem(page, id))
  }
  /** What was pressed goes with the reader that it stood in. */
  function turnTo(next?: OpenSlot) {
    flushSync(() => openSlot(next))
    if (panel.current && document.activeElement === document.body) focusSlot(panel.current, opened)
  }
  useEscape(pageAround, () => (opened === undefined ? close() : turnTo()))

  return (
    <div ref={panel} className="operating-beside">
      {item.kind === 'unitType' && opened !== undefined ? (
        <SlotPanel
          type={item.item}
          at={opened}
          width={width}
          onClose={() => turnTo()}
          onHeld={(roleId) => {
            turnTo()
            takeOut(roleId)
          }}
        />
      ) : (
        <Panel
          kind={t(KIND_WORD[item.kind])}
          {...renaming}
          onRename={renaming.onRename && rename}
          width={width}
          dataGuide="operating.reader"
          actions={<ReaderMore item={item} />}
          onClose={close}
          help={<ReaderFoot />}
        >
          {item.kind === 'unitType' && takenOut !== undefined && (
            <SlotHolders
              type={item.item}
              roleId={takenOut}
              readOnly={readOnly}
              land={landInScopes}
              onDone={() => takeOut(undefined)}
            />
          )}
          <ItemReader item={item} part={part} onOpenSlot={(at) => turnTo({ at, role: slots[at]!.role })} />
        </Panel>
      )}
    </div>
  )
}

/** One of the slots of a unit type, by its place among them. */
interface OpenSlot {
  readonly at: number
  readonly role: string
}

/** Others may have taken slots out meanwhile, or the person by an undo. */
function placeNow({ at, role }: OpenSlot, slots: readonly Slot[]): number | undefined {
  const now = slots[at]?.role === role ? at : slots.findIndex((each) => each.role === role)
  return now < 0 ? undefined : now
}
