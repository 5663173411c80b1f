import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'

import { removeSlot } from '../edits/slotEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { SlotReader } from '../readers/SlotReader.tsx'
import { ReaderFoot } from './ReaderFoot.tsx'

interface SlotPanelProps {
  readonly type: UnitType
  /** The place of the slot among those of its type. */
  readonly at: number
  readonly width: number
  readonly onClose: () => void
  /** People hold the role through this place: they are moved before it goes. */
  readonly onHeld: (roleId: string) => void
}

/** Reads one role of a unit type in the place of the type. */
export function SlotPanel({ type, at, width, onClose, onHeld }: SlotPanelProps) {
  const { t } = useStrings()
  const { facts, model, readOnly, write } = useOperating()
  const roleId = type.slots[at]!.role
  const role = nameIn(model.roles, roleId)
  const isOnly = type.slots.filter((slot) => slot.role === roleId).length === 1
  // Another place for the role keeps its holders where they are.
  const isHeld = isOnly && facts.holdersOf(roleId, type.id).people > 0

  function takeOut() {
    if (isHeld) onHeld(roleId)
    else if (write(removeSlot(type, at))) onClose()
  }
  return (
    <Panel
      kind={t('operating.roleIn', { type: type.name })}
      name={role}
      width={width}
      dataGuide="operating.reader"
      facts={
        <span className="operating-back" data-testid="operating-back-to-type">
          <PanelLink onPress={onClose}>{t('operating.backToType', { type: type.name })}</PanelLink>
        </span>
      }
      onClose={onClose}
      help={
        <ReaderFoot
          away={
            !readOnly && (
              <Button
                variant="danger"
                size="small"
                aria-label={t('operating.slotRemove', { role })}
                onClick={takeOut}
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
