import { useState } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface SaidExperiment {
  readonly title: string
  readonly hypothesis: string
  readonly measure: string
}

/** Plans an experiment that tests a solution. */
export function NewExperimentDialog({ subject, onConfirm, onClose }: RecordDialogProps<SaidExperiment>) {
  const { t } = useStrings()
  const [title, setTitle] = useState('')
  const [hypothesis, setHypothesis] = useState('')
  const [measure, setMeasure] = useState('')
  const said = { title: title.trim(), hypothesis: hypothesis.trim(), measure: measure.trim() }
  return (
    <FormDialog
      title={t('solution.newExperiment', { name: subject.label })}
      written={Object.values(said).some((text) => text !== '')}
      problems={[said.title, said.hypothesis].filter((text) => text === '').length}
      submit={{ label: t('solution.createExperiment'), testId: 'new-experiment-create' }}
      confirm={() => onConfirm(said)}
      onClose={onClose}
    >
      {(pressed) => (
        <>
          <TextField
            label={t('solution.titleField')}
            required
            hint={t('solution.experimentTitleExample')}
            error={pressed && said.title === '' && t('solution.experimentTitleMissing')}
            autoFocus
            value={title}
            onChange={setTitle}
            data-testid="new-experiment-title"
          />
          <TextField
            label={t('solution.hypothesis')}
            required
            hint={t('solution.hypothesisHelp')}
            error={pressed && said.hypothesis === '' && t('solution.hypothesisMissing')}
            rows={3}
            value={hypothesis}
            onChange={setHypothesis}
            data-testid="new-experiment-hypothesis"
          />
          <TextField label={t('solution.measure')} value={measure} onChange={setMeasure} />
        </>
      )}
    </FormDialog>
  )
}
