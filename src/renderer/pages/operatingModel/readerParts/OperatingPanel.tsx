import { useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { removeSlot } from '../edits/slotEdits.ts'
import { nameIn, type OperatingItem, type OperatingKind } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { SlotReader } from '../readers/SlotReader.tsx'
import { ItemReader } from './ItemReader.tsx'
import { focusItem } from './readerFocus.ts'
import { ReaderFoot } from './ReaderFoot.tsx'
import { ReaderMore } from './ReaderMore.tsx'
import { useEscape } from './useEscape.ts'
import { useItemName } from './useItemName.ts'

export const KIND_WORD = {
  unitType: 'operating.unitType',
  role: 'operating.role',
  responsibility: 'operating.responsibility',
} as const satisfies Readonly<Record<OperatingKind, string>>

interface OperatingPanelProps {
  readonly item: OperatingItem
  readonly part: string | undefined
  readonly width: number
}

/** Reads the picked record beside the structure or the matrix, and one role of a unit type in its place. */
export function OperatingPanel({ item, part, width }: OperatingPanelProps) {
  const { t } = useStrings()
  const { select } = useOperating()
  const renaming = useItemName(item)
  const panel = useRef<HTMLDivElement>(null)
  const [slot, openSlot] = useState<number>()
  const { id } = item.item
  const opened = item.kind === 'unitType' && slot !== undefined && item.item.slots[slot] ? slot : undefined

  function close() {
    const page = panel.current?.closest<HTMLElement>('.operating-body')
    const hadFocus = panel.current?.contains(document.activeElement)
    select(undefined)
    if (page && hadFocus) requestAnimationFrame(() => focusItem(page, id))
  }
  useEscape(panel, () => (opened === undefined ? close() : openSlot(undefined)))

  return (
    <div ref={panel} className="operating-beside">
      {item.kind === 'unitType' && opened !== undefined ? (
        <SlotPanel type={item.item} at={opened} width={width} onClose={() => openSlot(undefined)} />
      ) : (
        <Panel
          kind={t(KIND_WORD[item.kind])}
          {...renaming}
          width={width}
          dataGuide="operating.reader"
          actions={<ReaderMore item={item} />}
          onClose={close}
          help={<ReaderFoot />}
        >
          <ItemReader item={item} part={part} onOpenSlot={openSlot} />
        </Panel>
      )}
    </div>
  )
}

interface SlotPanelProps {
  readonly type: UnitType
  readonly at: number
  readonly width: number
  readonly onClose: () => void
}

function SlotPanel({ type, at, width, onClose }: SlotPanelProps) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const role = nameIn(model.roles, type.slots[at]!.role)
  return (
    <Panel
      kind={t('operating.roleIn', { type: type.name })}
      name={role}
      width={width}
      dataGuide="operating.reader"
      facts={<PanelLink onPress={onClose}>{t('operating.backToType', { type: type.name })}</PanelLink>}
      onClose={onClose}
      help={
        <ReaderFoot
          away={
            !readOnly && (
              <Button
                variant="danger"
                size="small"
                aria-label={t('operating.slotRemove', { role })}
                onClick={() => write(removeSlot(type, at)) && onClose()}
              >
                {t('operating.takeOut')}
              </Button>
            )
          }
        />
      }
    >
      <SlotReader type={type} at={at} />
    </Panel>
  )
}
