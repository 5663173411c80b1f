import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'

import { ABOUT_THE_SCOPE } from '../decisionGroups.ts'

interface NewDecisionDialogProps {
  /** What it is about, until the person says otherwise. */
  readonly about: string
  readonly subjects: readonly Element[]
  /** Nothing is written yet: the text comes next. */
  readonly onBegin: (title: string, subjectId: string | undefined) => void
  readonly onClose: () => void
}

export function NewDecisionDialog({ about: first, subjects, onBegin, onClose }: NewDecisionDialogProps) {
  const { t } = useStrings()
  const nameInList = useApplicationNames()
  const [title, setTitle] = useState('')
  const [about, setAbout] = useState(first)
  const isBlank = title.trim() === ''
  return (
    <WritingDialog
      title={t('adr.new')}
      onClose={onClose}
      onSubmit={() => !isBlank && onBegin(title, about === ABOUT_THE_SCOPE ? undefined : about)}
      outcome={{ label: t('adr.create'), type: 'submit', reason: isBlank ? t('adr.titleNeeded') : undefined }}
    >
      <TextField
        autoFocus
        label={t('adr.newTitleField')}
        hint={t('adr.newTitleHelp')}
        value={title}
        onChange={setTitle}
      />
      <SelectField
        label={t('adr.aboutField')}
        hint={t('adr.aboutHelp')}
        value={about}
        onChange={setAbout}
        options={[
          { value: ABOUT_THE_SCOPE, label: t('adr.aboutScope') },
          ...subjects.map((each) => ({ value: each.id, label: nameInList(each) })),
        ]}
      />
    </WritingDialog>
  )
}
