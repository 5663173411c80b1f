import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { removeItem } from '../edits/removals.ts'
import type { RoleHolders } from '../facts/organisationFacts.ts'
import type { OperatingItem, OperatingKind } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

const QUESTION = {
  unitType: 'operating.removeUnitType',
  role: 'operating.removeRole',
  responsibility: 'operating.removeResponsibility',
} as const satisfies Readonly<Record<OperatingKind, string>>

interface RemoveConfirmProps {
  readonly item: OperatingItem | undefined
  readonly onClose: () => void
}

/** Asks before a record goes with all that the operating model says of it. */
export function RemoveConfirm({ item, onClose }: RemoveConfirmProps) {
  const { t } = useStrings()
  const { model, select, write } = useOperating()
  const held = useHeldWords(item)
  if (!item) return null

  function remove(going: OperatingItem) {
    onClose()
    if (write(removeItem(model, going))) select(undefined)
  }
  return (
    <ConfirmDialog
      open
      title={t('operating.remove')}
      body={[t(QUESTION[item.kind], { name: item.item.name }), held].filter(Boolean).join(' ')}
      cancelLabel={t('operating.cancel')}
      confirmLabel={t('operating.removeConfirm')}
      onCancel={onClose}
      onConfirm={() => remove(item)}
    />
  )
}

/** Who holds the role that is to go. */
function useHeldWords(item: OperatingItem | undefined): string | undefined {
  const { t } = useStrings()
  const { facts } = useOperating()
  return item?.kind === 'role' ? heldWords(facts.holdersOf(item.item.id), t) : undefined
}

/** Whom it concerns that a role goes; nothing where nobody holds it. */
function heldWords({ people, units }: RoleHolders, t: Translate): string | undefined {
  if (people === 0) return undefined
  const holding = plural(
    t,
    { one: 'operating.removeRoleHeldOne', other: 'operating.removeRoleHeldOther' },
    people,
    { units: units.join(', ') },
  )
  return `${holding} ${t('operating.removeRoleMoveFirst')}`
}
