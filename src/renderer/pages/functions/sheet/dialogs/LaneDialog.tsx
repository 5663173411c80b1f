import { useEffect, useRef, useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { Field } from '#renderer/kit/fields/Field.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { given } from '#shared/given.ts'

import type { LaneRequest } from '../../writes/sheetActions.ts'

interface LaneDialogProps {
  readonly actors: readonly Element[]
  readonly phases: readonly Element[]
  readonly onCancel: () => void
  readonly onConfirm: (lane: LaneRequest) => void
}

/** No actor has an empty id. */
const SOMEBODY_NEW = ''

/** Asks who takes steps of the journey, and in which phase first. */
export function LaneDialog({ actors, phases, onCancel, onConfirm }: LaneDialogProps) {
  const { t } = useStrings()
  const [actorId, setActorId] = useState(actors[0]?.id ?? SOMEBODY_NEW)
  const [name, setName] = useState('')
  const [outside, setOutside] = useState(false)
  const [phaseId, setPhaseId] = useState(phases[0]?.id ?? '')
  const isNew = actorId === SOMEBODY_NEW
  const nameBox = useRef<HTMLInputElement>(null)
  // The list of actors gives the focus back to its own field as it closes.
  useEffect(() => nameBox.current?.focus(), [isNew])
  const typed = name.trim()
  const isReady = phaseId !== '' && (!isNew || typed !== '')
  const who = isNew ? { name: typed, ...given({ outside: outside || undefined }) } : { actorId }
  return (
    <WritingDialog
      title={t('sheet.laneTitle')}
      onClose={onCancel}
      onSubmit={() => isReady && onConfirm({ ...who, phaseId, stepName: t('sheet.nameStep') })}
      outcome={{ label: t('sheet.laneAdd'), type: 'submit', disabled: !isReady }}
    >
      <SelectField
        label={t('sheet.laneWho')}
        value={actorId}
        options={[
          ...actors.map((actor) => ({ value: actor.id, label: actor.name })),
          { value: SOMEBODY_NEW, label: t('sheet.laneSomebodyNew') },
        ]}
        onChange={setActorId}
      />
      {isNew && (
        <>
          <Field label={t('sheet.laneName')}>
            {(ties) => (
              <TextInput
                {...ties}
                ref={nameBox}
                autoFocus
                value={name}
                onChange={({ target }) => setName(target.value)}
              />
            )}
          </Field>
          <Switch label={t('sheet.outsideOrganisation')} checked={outside} onChange={setOutside} />
        </>
      )}
      <SelectField
        label={t('sheet.laneWhere')}
        value={phaseId}
        options={phases.map((phase) => ({ value: phase.id, label: phase.name }))}
        onChange={setPhaseId}
      />
    </WritingDialog>
  )
}
