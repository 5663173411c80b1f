import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { NextCard } from '#renderer/kit/recordPage/NextStep.tsx'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { isBright } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'

interface RecordedPanelProps {
  readonly observation: Observation
  readonly onAsk: () => void
  readonly onClose: () => void
}

/** Follows a new observation, and asks why it is so. */
export function RecordedPanel({ observation, onAsk, onClose }: RecordedPanelProps) {
  const { t } = useStrings()
  const label = formatObservationNumber(observation.number)
  return (
    <Panel wide kind={label} name={observation.title} onClose={onClose}>
      <p role="status" className="obs-note">
        {t('observation.formRecorded', { label })}
      </p>
      <NextCard
        question={t(isBright(observation) ? 'observation.askWhyBright' : 'observation.askWhy')}
        actions={[
          { label: t('observation.actAskWhy'), primary: true, autoFocus: true, onPress: onAsk },
          { label: t('observation.formNotNow'), onPress: onClose },
        ]}
      />
    </Panel>
  )
}
