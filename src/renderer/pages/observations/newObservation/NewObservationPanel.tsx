import { useEffect, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { Fold } from '../dialogs/fields/Fold.tsx'
import { formKey } from '../forms/formKey.ts'
import { FIELD_EXAMPLE } from '../forms/formWords.ts'
import { useReader } from '../readers/readerContext.ts'
import { AboutField } from './AboutField.tsx'
import { CausesSection } from './CausesSection.tsx'
import { recordLabel } from './namedCauses.ts'
import { ObservationDetails } from './ObservationDetails.tsx'
import { TitleWritten } from './TitleWritten.tsx'
import { ToneChoice } from './ToneChoice.tsx'
import { type NewObservationGiven, useNewObservation } from './useNewObservation.ts'

/** Records what somebody saw, in one step. */
export function NewObservationPanel(props: NewObservationGiven) {
  const { t } = useReader()
  useBackToOpener()
  return (
    <Panel
      wide
      kind={t('observation.formKind')}
      name={t('observation.new')}
      dataGuide="observationForm"
      onClose={props.onClose}
    >
      <NewObservationForm {...props} />
    </Panel>
  )
}

/** Whoever records by keys can go on with the next; what follows the form may take the focus first. */
function useBackToOpener(): void {
  const [opener] = useState(() => document.activeElement)
  useEffect(
    () => () => {
      const isNowhere = document.activeElement === document.body
      if (isNowhere && opener instanceof HTMLElement && opener.isConnected) opener.focus()
    },
    [opener],
  )
}

function NewObservationForm(given: NewObservationGiven) {
  const { scopes } = given
  const { t, here, nameOfScope } = useReader()
  const names = usePersonNames()
  const observation = useNewObservation(given)
  const { said, change, lists, scope, problemWith, line } = observation
  const [isDetailed, setDetailed] = useState(false)
  const [isKnowing, setKnowing] = useState(false)
  return (
    <form
      noValidate
      className="obs-form"
      onSubmit={(submission) => {
        submission.preventDefault()
        observation.record()
      }}
      onKeyDown={(key) => formKey(key, observation)}
    >
      {scopes.length > 1 && (
        <SelectField
          label={t('observation.formScope')}
          hint={t('observation.formScopeHelp')}
          value={lists.scope}
          options={scopes.map(({ scope: value }) => ({
            value,
            label: t(value === here ? 'observation.formScopeHere' : 'observation.formScopeBelow', {
              name: nameOfScope(value),
            }),
          }))}
          onChange={observation.changeScope}
        />
      )}
      <ToneChoice tone={said.tone} onChange={(tone) => change({ tone })} />
      <TitleWritten
        said={said}
        lists={lists}
        problem={problemWith('title')}
        onChange={change}
        onSeenAgain={observation.seenAgain}
        onMoved={() => setDetailed(true)}
      />
      <TextField
        label={t('observation.whereField')}
        required
        hint={t(FIELD_EXAMPLE.where)}
        error={problemWith('where')}
        value={said.where}
        onChange={(where) => change({ where })}
        data-testid="form-where"
      />
      {scope === undefined && <AboutField value={said.about} onChange={(about) => change({ about })} />}
      <PersonRefField
        label={t('observation.byField')}
        required
        names={names}
        value={said.by}
        error={problemWith('by') !== undefined}
        helperText={problemWith('by') ?? t(FIELD_EXAMPLE.by)}
        onChange={(by) => change({ by })}
      />
      <TextField
        label={t('observation.tplAffected')}
        required
        rows={2}
        hint={t(FIELD_EXAMPLE.affected)}
        error={problemWith('affected')}
        value={said.sections.affected}
        onChange={(affected) => change({ sections: { ...said.sections, affected } })}
        data-testid="form-affected"
      />
      <Fold
        label={t('observation.formMore')}
        open={isDetailed || problemWith('date') !== undefined}
        onToggle={setDetailed}
      >
        <ObservationDetails said={said} dateProblem={problemWith('date')} onChange={change} />
      </Fold>
      <Fold
        label={t('observation.formKnowWhy')}
        open={isKnowing || observation.causes.rows.length > 0}
        onToggle={setKnowing}
      >
        {observation.hasDropped && (
          <p role="status" className="obs-hint">
            {t('observation.formScopeDropped')}
            <Button size="small" variant="quiet" onClick={observation.hearDropped}>
              {t('common.close')}
            </Button>
          </p>
        )}
        <CausesSection lists={lists} value={observation.causes} onChange={observation.setCauses} />
      </Fold>
      <footer className="obs-form__foot">
        {line && (
          <p role="alert" data-testid="form-problems">
            {line}
          </p>
        )}
        {/* Undo reaches the open scope alone. */}
        {scope === undefined && <small>{t('observation.formOneStep')}</small>}
        <div className="obs-form__acts">
          <Button disabled={observation.working} onClick={observation.cancel}>
            {t('common.cancel')}
          </Button>
          <Button type="submit" variant="primary" working={observation.working} data-testid="form-record">
            {recordLabel(observation.named, t)}
          </Button>
        </div>
      </footer>
    </form>
  )
}
