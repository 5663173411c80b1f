import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { removeSlot } from '../edits/slotEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { SlotReader } from '../readers/SlotReader.tsx'
import { ReaderFoot } from './ReaderFoot.tsx'
import { heldWords } from './RemoveConfirm.tsx'

interface SlotPanelProps {
  readonly type: UnitType
  /** The place of the slot among those of its type. */
  readonly at: number
  readonly width: number
  readonly onClose: () => void
}

/** Reads one role of a unit type in the place of the type. */
export function SlotPanel({ type, at, width, onClose }: SlotPanelProps) {
  const { t } = useStrings()
  const { facts, model, readOnly, write } = useOperating()
  const [asking, ask] = useState(false)
  const roleId = type.slots[at]!.role
  const role = nameIn(model.roles, roleId)
  const isOnly = type.slots.filter((slot) => slot.role === roleId).length === 1
  // Another place for the role keeps its holders where they are.
  const held = isOnly ? heldWords(facts.holdersOf(roleId, type.id), t) : undefined

  function takeOut() {
    if (write(removeSlot(type, at))) onClose()
  }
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
                onClick={() => (held === undefined ? takeOut() : ask(true))}
              >
                {t('operating.takeOut')}
              </Button>
            )
          }
        />
      }
    >
      <SlotReader type={type} at={at} />
      <ConfirmDialog
        open={asking}
        title={t('operating.takeOutAsk', { role, type: type.name })}
        body={held}
        cancelLabel={t('operating.cancel')}
        confirmLabel={t('operating.takeOut')}
        onCancel={() => ask(false)}
        onConfirm={takeOut}
      />
    </Panel>
  )
}
