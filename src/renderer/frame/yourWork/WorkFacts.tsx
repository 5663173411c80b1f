/*
 * Reports the state of the open work: trouble, a failed save, a standing risk, the times of the
 * last save and copy, and the count of changes in this session. Each part shows itself only when
 * its fact is there, so the whole may be empty. The conditions also keep one matter from being
 * told twice.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useSessionSteps } from '../activity/useSessionSteps.ts'
import { day } from './day.ts'
import { useHistoryStarted } from './useHistoryStarted.ts'
import { useNotKeptSentence } from './useNotKeptSentence.ts'

/** How safe the work is that is open, and what is amiss with it. */
export function WorkFacts() {
  const { t } = useStrings()
  const { kind, publishesSteps, sayings } = useShell()
  const screen = useFrame(useFrameStore(), 'screen')
  // Facts about saving belong to a workspace; on any other screen they are undefined and their
  // parts drop out.
  const open = screen?.kind === 'workspace' ? screen : undefined
  const steps = useSessionSteps()
  // Called below without a cause, so it gives the general sentence. That happens only when no
  // unwritten steps are listed, since those get a section of their own in the panel.
  const said = useNotKeptSentence()
  // While there is trouble, the risk that the source names is held back.
  const trouble = open?.workTrouble
  return (
    <>
      {trouble && (
        <PanelSection title={trouble.title}>
          <p>{trouble.body}</p>
          <div className="kit-work-acts">
            {trouble.acts.map(({ label, run, testId }) => (
              <Button key={label} size="small" data-testid={testId} onClick={run}>
                {label}
              </Button>
            ))}
          </div>
        </PanelSection>
      )}
      {open?.saveFailed && !open.notWritten && (
        <PanelSection title={t('work.couldNotSave')}>
          <p>{said()}</p>
        </PanelSection>
      )}
      {sayings?.riskKey && !trouble && <p className="kit-work-risk">{t(sayings.riskKey)}</p>}
      {!publishesSteps && <KeptFacts savedAt={open?.savedAt} />}
      {open?.activity && !kind.frame?.YourWork && (
        <p className="kit-work-count">{t('frame.sessionChanges', { count: steps.length })}</p>
      )}
    </>
  )
}

interface KeptFactsProps {
  readonly savedAt: number | undefined
}

function KeptFacts({ savedAt }: KeptFactsProps) {
  const { t, language } = useStrings()
  const { last } = useParts().copies
  // Has three states: undefined hides the row, false says that no history has begun, and true says
  // that it is kept. A missing copy, by contrast, is spelled out as never.
  const started = useHistoryStarted()
  return (
    <PropertyRows readOnly>
      {savedAt !== undefined && <PropertyRow label={t('work.lastSaved')} value={day(savedAt, language, t)} />}
      <PropertyRow label={t('work.lastCopy')} value={last ? day(last, language, t) : t('work.never')} />
      {started !== undefined && (
        <PropertyRow label={t('work.history')} value={t(started ? 'work.historyKept' : 'work.historyNot')} />
      )}
    </PropertyRows>
  )
}
