import './interactions.css'
import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { InteractionMode } from '#renderer/model/kinds/relation.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { INTERACTION_MODES } from '#shared/vocabulary.ts'

import {
  formOf,
  type Interacting,
  interactionOf,
  type InteractionForm,
  interactionPatch,
  isBackwards,
} from './interactionForm.ts'

const MODE_WORDS = {
  collaboration: { name: 'interacts.name.collaboration', help: 'interacts.help.collaboration' },
  service: { name: 'interacts.name.service', help: 'interacts.help.service' },
  facilitating: { name: 'interacts.name.facilitating', help: 'interacts.help.facilitating' },
} as const satisfies { readonly [mode in InteractionMode]: object }

interface InteractDialogProps {
  readonly interacting: Interacting
  /** All units, in the order in which they are offered. */
  readonly units: readonly { readonly id: string; readonly name: string }[]
  /** Of the open scope, which keeps what is declared. */
  readonly scopeName: string
  readonly onClose: () => void
}

/** Declares how two units work together, changes that or takes it back. */
export function InteractDialog({ interacting, units, scopeName, onClose }: InteractDialogProps) {
  const { t } = useStrings()
  const { dispatch, ids } = useScopeSession()
  const [form, setForm] = useState(() => formOf(interacting))
  const set = (patch: Partial<InteractionForm>) => setForm({ ...form, ...patch })
  const { from } = interacting
  const held = interacting.mode === 'edit' ? interacting.row : undefined
  const asked = interacting.mode === 'new' ? interacting.with : undefined
  const partner = units.find(({ id }) => id === form.with)
  const ready = form.with !== '' && form.mode !== '' && !isBackwards(form)

  const closeAfter = (landed: unknown) => {
    if (landed !== undefined) onClose()
  }
  const save = () => {
    if (!ready) return
    const next = interactionOf(form, held?.id ?? ids.connection(), from.id)
    if (!held) return closeAfter(dispatch({ type: 'relation.create', relation: next }))
    const patch = interactionPatch(held, next)
    if (Object.keys(patch).length === 0) onClose()
    else closeAfter(dispatch({ type: 'relation.update', id: held.id, patch }))
  }
  return (
    <Dialog
      open
      data-testid="interact-dialog"
      title={
        partner
          ? t('interacts.dialogTitlePair', { a: from.name, b: partner.name })
          : t('interacts.dialogTitle', { unit: from.name })
      }
      onClose={onClose}
      onSubmit={save}
      actions={{
        aside: [
          held && {
            label: t('interacts.remove'),
            danger: true,
            onClick: () => closeAfter(dispatch({ type: 'relation.delete', id: held.id })),
          },
        ],
        cancel: { label: t('interacts.cancel'), onClick: onClose },
        outcome: {
          label: t(held ? 'interacts.saveChange' : 'interacts.save'),
          type: 'submit',
          disabled: !ready,
        },
      }}
    >
      {!units.some(({ id }) => id === asked) && (
        <SelectField
          label={t('interacts.with')}
          value={form.with}
          options={[
            { value: '', label: t('interacts.chooseUnit') },
            ...units.filter(({ id }) => id !== from.id).map(({ id, name }) => ({ value: id, label: name })),
          ]}
          onChange={(id) => set({ with: id })}
        />
      )}
      <DialogChoices
        label={t('interacts.mode')}
        value={form.mode}
        options={INTERACTION_MODES.map((value) => ({
          value,
          label: t(MODE_WORDS[value].name),
          effect: t(MODE_WORDS[value].help),
        }))}
        onChange={(mode) => set({ mode })}
      />
      <div className="interact-days">
        <DateField label={t('interacts.from')} value={form.from} onChange={(day) => set({ from: day })} />
        <DateField
          label={t('interacts.until')}
          value={form.until}
          error={isBackwards(form) && t('interacts.backwards')}
          onChange={(day) => set({ until: day })}
        />
      </div>
      <FieldText>{t('interacts.oneStep', { scope: scopeName })}</FieldText>
    </Dialog>
  )
}
