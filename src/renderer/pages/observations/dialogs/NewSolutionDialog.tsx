import { useState } from 'react'

import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { SectionHeading } from '#renderer/kit/fields/SectionHeading.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { solutionTemplate } from '#renderer/model/analysis/bodySections.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { SolutionAddress } from '#renderer/model/kinds/solution.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

import { causeCandidate, causeOptions } from './fields/CausePicker.tsx'
import { LinkRows } from './fields/LinkRows.tsx'
import { FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface SaidSolution {
  readonly title: string
  readonly body: string
  readonly addresses: readonly SolutionAddress[]
}

interface NewSolutionDialogProps extends Omit<RecordDialogProps<SaidSolution>, 'subject'> {
  /** The root causes that a solution may address. */
  readonly causes: readonly Cause[]
  /** Where the person came from. */
  readonly causeId?: string | undefined
}

/** Proposes a solution, for root causes that are chosen now or later. */
export function NewSolutionDialog({ causes, causeId, onConfirm, onClose }: NewSolutionDialogProps) {
  const { t } = useStrings()
  const template = solutionTemplate(t)
  const [title, setTitle] = useState('')
  const [body, setBody] = useState(template)
  const [offered] = useState<readonly SolutionAddress[]>(() =>
    causes.flatMap(({ id }) => (id === causeId ? [{ id, strength: 'strong' }] : [])),
  )
  const [chosen, setAddresses] = useState(offered)
  // Others may have removed a cause while this was written.
  const addresses = chosen.filter(({ id }) => causes.some((cause) => cause.id === id))
  const isBlank = title.trim() === ''
  const candidates = causes.map(causeCandidate)
  const rows = addresses.flatMap(({ id, strength }) =>
    candidates
      .filter((cause) => cause.id === id)
      .map(({ label, root }) => ({ key: id, label, root, strength })),
  )
  const setStrength = (key: string, strength: CauseStrength) =>
    setAddresses(addresses.map((held) => (held.id === key ? { id: key, strength } : held)))

  return (
    <FormDialog
      size="l"
      title={t('solution.new')}
      intro={t('solution.formIntro')}
      written={!isBlank || body !== template || chosen !== offered}
      problems={Number(isBlank)}
      submit={{ label: proposeLabel(), testId: 'new-solution-create' }}
      confirm={() => onConfirm({ title: title.trim(), body, addresses })}
      onClose={onClose}
    >
      {(pressed) => (
        <div className="obs-form" data-columns>
          <div className="obs-form__part">
            <TextField
              label={t('solution.newTitleField')}
              required
              hint={t('solution.newTitleHelp')}
              error={pressed && isBlank && t('solution.formTitleMissing')}
              autoFocus
              value={title}
              onChange={setTitle}
              data-testid="new-solution-title"
            />
            <section data-testid="new-solution-rows">
              <SectionHeading>{t('solution.formAddresses')}</SectionHeading>
              <p>{t('solution.formAddressesNote')}</p>
              <LinkRows
                label={t('solution.formAddresses')}
                rows={rows}
                empty={t('solution.formNoRoots')}
                onStrength={setStrength}
                onRemove={(key) => setAddresses(addresses.filter(({ id }) => id !== key))}
              />
              <PickToAdd
                label={t('observation.rootCause')}
                testId="new-solution-add-root"
                pickerTestId="cause-picker"
                field={t('observation.causeFind')}
                nothing={t('observation.causeNoMatch')}
                options={causeOptions(
                  candidates,
                  t,
                  addresses.map(({ id }) => id),
                )}
                onPick={(id) => setAddresses([...addresses, { id, strength: 'strong' }])}
              />
            </section>
          </div>
          <MarkdownEditor
            label={t('observation.formDescription')}
            testId="form-description"
            note={t('observation.formOptional')}
            helper={t('solution.formBodyExample')}
            minRows={8}
            maxRows={24}
            value={body}
            onChange={setBody}
            renderPreview={renderMarkdown}
          />
        </div>
      )}
    </FormDialog>
  )

  function proposeLabel() {
    const count = addresses.length
    if (count === 0) return t('solution.formPropose')
    return count === 1 ? t('solution.formProposeOne') : t('solution.formProposeMany', { count })
  }
}
