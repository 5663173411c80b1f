import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { PickerMany } from '#renderer/kit/picker/PickerMany.tsx'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { placeOptions, underChoices } from './topicRows.ts'
import { useTopics } from './topicsContext.ts'

interface NewTopicDialogProps {
  /** The topic in which it is to lie. */
  readonly parent?: string | undefined
  readonly name?: string
  /** The paths of scopes to which it is to be relevant. */
  readonly relevantTo?: readonly string[]
  /** Told the new topic, and nothing when the person leaves it. */
  readonly onDone: (made?: string) => void
}

export function NewTopicDialog({ onDone, ...first }: NewTopicDialogProps) {
  const { t } = useStrings()
  const access = useTopics()
  const [name, setName] = useState(first.name ?? '')
  const [parent, setParent] = useState(first.parent ?? '')
  const options = placeOptions(access, t)
  // What is not among the choices would be written unseen.
  const [relevantTo, relate] = useState(() =>
    (first.relevantTo ?? []).filter((path) => options.some(({ id }) => id === path)),
  )
  const { error, land, letGo, working } = useLanding()
  const isBlank = name.trim() === ''

  function create() {
    if (!isBlank) land(() => access.create(name, parent || undefined, relevantTo), onDone)
  }

  function rename(next: string) {
    // Else the topic could still come by the name that it had before.
    letGo()
    setName(next)
  }

  return (
    <WritingDialog
      size="m"
      title={t(parent ? 'topics.newSubtopic' : 'topics.new')}
      error={error}
      working={working}
      onClose={() => onDone()}
      onSubmit={create}
      outcome={{
        label: t('topics.create'),
        type: 'submit',
        working,
        reason: isBlank ? t('topics.nameNeeded') : undefined,
      }}
    >
      <p>{t('topics.newIntro')}</p>
      <TextField autoFocus label={t('topics.name')} value={name} onChange={rename} />
      <SelectField
        label={t('topics.under')}
        value={parent}
        options={underChoices(access, t)}
        onChange={setParent}
      />
      <div>
        <FieldLabel>{t('topics.relevantTo')}</FieldLabel>
        <PickerMany
          posture="popup"
          autoFocus={false}
          label={t('topics.relevantTo')}
          options={options}
          chosen={options.filter(({ id }) => relevantTo.includes(id))}
          onAdd={(id) => relate(onOff(relevantTo, id, true))}
          onRemove={(id) => relate(onOff(relevantTo, id, false))}
        />
      </div>
    </WritingDialog>
  )
}
