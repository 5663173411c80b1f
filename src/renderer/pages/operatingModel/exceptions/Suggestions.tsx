import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { ConfirmDialog } from '#renderer/kit/dialogs/ConfirmDialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { linesWith } from '#renderer/model/organisation/ownLines.ts'
import { lineSaidOf, linesSaid } from '#renderer/model/organisation/saidLines.ts'

import { moveLineToRole } from '../edits/roleEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { Refused } from '../readerParts/Refused.tsx'
import type { OperatingException } from './operatingException.ts'
import { type ManySuggestion, manySayTheSame } from './slotExceptions.ts'

/** Where several unit types depart from a role in the same way, the role could say it itself. */
export function Suggestions({ exceptions }: { readonly exceptions: readonly OperatingException[] }) {
  const { t } = useStrings()
  const { model, readOnly } = useOperating()
  const [asked, ask] = useState<ManySuggestion>()
  const { roles } = model
  if (readOnly) return null
  return (
    <>
      {manySayTheSame(exceptions).map((many) => {
        const { roleId, line, types, units } = many
        const was = lineSaidOf(
          line.kind,
          roles.find(({ id }) => id === roleId),
        )?.role
        return (
          <p key={`${roleId}>${line.role}${line.within ? '*' : ''}`} className="operating-suggestion">
            {t('operating.exMany', {
              role: nameIn(roles, roleId),
              says: nameIn(roles, line.role),
              was: was === undefined ? t('operating.byNesting') : nameIn(roles, was),
              types,
              units,
            })}
            <Button size="small" onClick={() => ask(many)}>
              {t('operating.changeTheRole')}
            </Button>
          </p>
        )
      })}
      {asked && <ChangeRole many={asked} onClose={() => ask(undefined)} />}
    </>
  )
}

interface ChangeRoleProps {
  readonly many: ManySuggestion
  readonly onClose: () => void
}

function ChangeRole({ many, onClose }: ChangeRoleProps) {
  const { t } = useStrings()
  const { model, refuseLine, write } = useOperating()
  const [refused, setRefused] = useState<string>()
  const { roleId, line, units } = many

  function change() {
    const role = model.roles.find(({ id }) => id === roleId)
    if (!role) return onClose()
    const said = linesWith(linesSaid(role.reportsTo), line.kind, line)
    const why = refuseLine({ on: 'role', roleId, said })
    if (why === undefined && write(moveLineToRole(model, role, line))) onClose()
    else setRefused(why)
  }
  return (
    <ConfirmDialog
      open
      tone="primary"
      title={t('operating.changeTheRole')}
      body={t('operating.changeRoleAsk', {
        role: nameIn(model.roles, roleId),
        says: nameIn(model.roles, line.role),
        units,
      })}
      cancelLabel={t('operating.cancel')}
      confirmLabel={t('operating.changeTheRole')}
      onCancel={onClose}
      onConfirm={change}
    >
      <Refused why={refused} />
    </ConfirmDialog>
  )
}
