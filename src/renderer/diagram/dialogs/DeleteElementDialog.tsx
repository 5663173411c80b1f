import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { RolesEnded } from '#renderer/records/rolesEnded/RolesEnded.tsx'

import type { UnitDeletion } from '../requests/useDeleteRequests.ts'

interface DeleteElementProps {
  readonly element: Element
  /** The open board is about its inside, and would be about nothing without it. */
  readonly isBoundaryApplication: boolean
  readonly hasComponents: boolean
  /** Whose roles end with it. */
  readonly endsRoles: readonly string[]
  readonly units?: UnitDeletion | undefined
  /** Absent where it does not stand on the board. */
  readonly onRemoveFromDiagram?: (() => void) | undefined
  /** Hears what becomes of the units inside, where that was asked. */
  readonly onDeleteFromModel: (choice?: string) => void
  readonly onClose: () => void
}

/** Whether an element only leaves the board, or the model too. */
export function DeleteElementDialog({
  element: { name },
  isBoundaryApplication,
  hasComponents,
  endsRoles,
  units,
  onRemoveFromDiagram,
  onDeleteFromModel,
  onClose,
}: DeleteElementProps) {
  const { t } = useStrings()
  const [choice, setChoice] = useState(units?.initial)
  const then = (act: () => void) => () => {
    onClose()
    act()
  }
  return (
    <Dialog
      open
      size="m"
      title={t(onRemoveFromDiagram ? 'dialog.removeOrDeleteTitle' : 'dialog.deleteElementTitle', { name })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        also: [
          onRemoveFromDiagram && {
            label: t('dialog.removeFromDiagram'),
            reason: isBoundaryApplication ? t('menu.boundaryApplication') : undefined,
            onClick: then(onRemoveFromDiagram),
          },
        ],
        outcome: {
          label: t('dialog.deleteFromModelButton'),
          danger: true,
          reason: hasComponents && !units ? t('dialog.deleteComponentsFirst') : undefined,
          onClick: then(() => onDeleteFromModel(choice)),
        },
      }}
    >
      {onRemoveFromDiagram && (
        <p>
          <strong>{t('dialog.removeFromDiagram')}</strong> {t('dialog.deleteElementKeeps')}
        </p>
      )}
      <p>
        <strong>{t('dialog.deleteFromModelButton')}</strong> {t('dialog.deleteElementRemoves')}
      </p>
      {units ? (
        units.render(choice ?? units.initial, setChoice, onClose)
      ) : (
        <RolesEnded lines={endsRoles} instead={t('dialog.retireInstead')} />
      )}
    </Dialog>
  )
}
