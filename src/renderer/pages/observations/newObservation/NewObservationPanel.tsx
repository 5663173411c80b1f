import { useEffect, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { changeIn, type ChangeWork } from '../commitWork.ts'
import { Fold } from '../dialogs/fields/Fold.tsx'
import { useRecordedBy } from '../editor/useRecordedBy.ts'
import { formKey } from '../forms/formKey.ts'
import { FIELD_EXAMPLE, problemsLine, problemText } from '../forms/formWords.ts'
import { observationBody } from '../forms/observationSections.ts'
import { recordObservation } from '../forms/recordObservation.ts'
import { useDiscardAsk } from '../forms/useDiscardAsk.ts'
import { useReader } from '../readers/readerContext.ts'
import { AboutField } from './AboutField.tsx'
import { CausesSection } from './CausesSection.tsx'
import { causesToRecord, isWritten, NO_CAUSES, recordLabel } from './namedCauses.ts'
import { ObservationDetails } from './ObservationDetails.tsx'
import {
  hasWords,
  nothingSaid,
  problemsOf,
  type SaidObservation,
  type SaidProblems,
} from './saidObservation.ts'
import { TitleWritten } from './TitleWritten.tsx'
import { ToneChoice } from './ToneChoice.tsx'

interface NewObservationPanelProps {
  /** The scopes to which an observation may belong, the open one first. */
  readonly scopes: readonly IndexedAnalysis[]
  /** Given the observation where nobody has said yet why it is so. */
  readonly onRecorded: (unexplained?: { readonly id: string; readonly scope?: string | undefined }) => void
  readonly onClose: () => void
}

/** Records what somebody saw, in one step. */
export function NewObservationPanel(props: NewObservationPanelProps) {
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

function NewObservationForm({ scopes, onRecorded, onClose }: NewObservationPanelProps) {
  const reader = useReader()
  const { t, today, here, nameOfScope } = reader
  const names = usePersonNames()
  const recordedBy = useRecordedBy()
  const { makeId } = useParts().props
  const [said, say] = useState(() => nothingSaid(today))
  const [path, setPath] = useState(here)
  const [causes, setCauses] = useState(NO_CAUSES)
  const [hasDropped, setDropped] = useState(false)
  const [problems, setProblems] = useState<SaidProblems>({})
  const [refused, setRefused] = useState<string>()
  const [isDetailed, setDetailed] = useState(false)
  const [isKnowing, setKnowing] = useState(false)
  const { working, land } = useLanding()
  const draft = useDiscardAsk(hasWords(said) || causes.rows.length > 0 || isWritten(causes.draft), onClose)
  const lists = scopes.find((each) => each.scope === path) ?? scopes[0]!
  const scope = lists.scope === here ? undefined : lists.scope
  const named = causesToRecord(causes)

  function change(next: Partial<SaidObservation>) {
    say({ ...said, ...next })
    setRefused(undefined)
    // Each problem goes as its field is mended; who is affected is said in a section.
    const mended = new Set('sections' in next ? ['affected'] : Object.keys(next))
    setProblems(Object.fromEntries(Object.entries(problems).filter(([field]) => !mended.has(field))))
  }

  function changeScope(next: string) {
    const kept = causes.rows.filter(({ kind }) => kind === 'new')
    setDropped(kept.length < causes.rows.length)
    setCauses({ ...causes, rows: kept })
    setPath(next)
    setRefused(undefined)
  }

  function record() {
    const wrong = problemsOf(said, today)
    setProblems(wrong)
    if (Object.keys(wrong).length > 0) return

    setRefused(undefined)
    const { sections, ...fields } = said
    const about = scope === undefined ? said.about : []
    let id = ''
    const add: ChangeWork = (now) => {
      const body = observationBody(sections, t)
      const recorded = recordObservation(now, {
        ...fields,
        about,
        body,
        recordedBy,
        causes: named,
        makeId,
        t,
      })
      id = recorded.id
      return { observations: recorded.observations, causes: recorded.causes }
    }
    land(
      () => changeIn(reader, scope, add, setRefused),
      () => {
        draft.landed()
        onRecorded(named.length > 0 ? undefined : { id, scope })
      },
    )
  }

  const problem = (field: keyof typeof FIELD_EXAMPLE) => problemText(field, problems[field], t)
  const line = refused ?? problemsLine(Object.keys(problems).length, t)
  return (
    <form
      noValidate
      className="obs-form"
      onSubmit={(submission) => {
        submission.preventDefault()
        record()
      }}
      onKeyDown={(key) => formKey(key, { record, cancel: draft.cancel })}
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
          onChange={changeScope}
        />
      )}
      <ToneChoice tone={said.tone} onChange={(tone) => change({ tone })} />
      <TitleWritten
        said={said}
        lists={lists}
        problem={problem('title')}
        onChange={change}
        onSeenAgain={(observation) =>
          reader.lifecycle.seeAgain(observation, scope, () => {
            draft.landed()
            onRecorded()
          })
        }
        onMoved={() => setDetailed(true)}
      />
      <TextField
        label={t('observation.whereField')}
        required
        hint={t(FIELD_EXAMPLE.where)}
        error={problem('where')}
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
        error={problems.by !== undefined}
        helperText={problem('by') ?? t(FIELD_EXAMPLE.by)}
        onChange={(by) => change({ by })}
      />
      <TextField
        label={t('observation.tplAffected')}
        required
        rows={2}
        hint={t(FIELD_EXAMPLE.affected)}
        error={problem('affected')}
        value={said.sections.affected}
        onChange={(affected) => change({ sections: { ...said.sections, affected } })}
        data-testid="form-affected"
      />
      <Fold
        label={t('observation.formMore')}
        open={isDetailed || problems.date !== undefined}
        onToggle={setDetailed}
      >
        <ObservationDetails said={said} dateProblem={problem('date')} onChange={change} />
      </Fold>
      <Fold
        label={t('observation.formKnowWhy')}
        open={isKnowing || causes.rows.length > 0}
        onToggle={setKnowing}
      >
        {hasDropped && (
          <p role="status" className="obs-hint">
            {t('observation.formScopeDropped')}
            <Button size="small" variant="quiet" onClick={() => setDropped(false)}>
              {t('common.close')}
            </Button>
          </p>
        )}
        <CausesSection lists={lists} value={causes} onChange={setCauses} />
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
          <Button disabled={working} onClick={draft.cancel}>
            {t('common.cancel')}
          </Button>
          <Button type="submit" variant="primary" working={working} data-testid="form-record">
            {recordLabel(named, t)}
          </Button>
        </div>
      </footer>
    </form>
  )
}
