import { Button } from '#renderer/kit/buttons/Button.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { EyeIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { liveObservations, tonesMerge } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { LookAlikes } from '../dialogs/fields/LookAlikes.tsx'
import { FIELD_EXAMPLE } from '../forms/formWords.ts'
import { similarTitles } from '../forms/similarTitles.ts'
import { hintWords, wordingHint } from '../forms/wordingHint.ts'
import type { SaidObservation } from './saidObservation.ts'
import { LONG_TITLE, splitLongTitle } from './splitLongTitle.ts'

interface TitleWrittenProps {
  readonly said: SaidObservation
  /** Of the scope to which the observation will belong. */
  readonly lists: IndexedAnalysis
  readonly problem: string | undefined
  readonly onChange: (said: Partial<SaidObservation>) => void
  readonly onSeenAgain: (observation: Observation) => void
  /** The end of the title has gone to the description. */
  readonly onMoved: () => void
}

/** What was seen, in a few plain words, beside what looks the same. */
export function TitleWritten({ said, lists, problem, onChange, onSeenAgain, onMoved }: TitleWrittenProps) {
  const { t } = useStrings()
  const { title, tone = 'neutral', sections } = said
  const count = title.trim().length
  const judging = wordingHint(title, hintWords(t('observation.formHintWords')))
  const alike = similarTitles(
    title,
    liveObservations(lists.observations).filter((held) => tonesMerge(held, { tone })),
  )

  function split() {
    const { title: first, rest } = splitLongTitle(title)
    const saw = [rest, sections.saw].filter((text) => text !== '').join('\n\n')
    onChange({ title: first, sections: { ...sections, saw } })
    onMoved()
  }
  return (
    <>
      <TextField
        label={t('observation.titleField')}
        required
        autoFocus
        rows={2}
        hint={t(FIELD_EXAMPLE.title)}
        error={problem}
        value={title}
        onChange={(text) => onChange({ title: text.replaceAll('\n', ' ') })}
        data-testid="form-title"
      />
      {count > LONG_TITLE && (
        <p className="obs-hint">
          {t('observation.formTitleLong', { count })}
          <Button size="small" onClick={split}>
            {t('observation.formTitleMove')}
          </Button>
        </p>
      )}
      <LookAlikes
        title={t('observation.formSeenBefore')}
        act={{ label: t('observation.seenAgain'), icon: <EyeIcon size={14} /> }}
        rows={alike.map((held) => {
          const name = formatObservationNumber(held.number)
          return {
            id: held.id,
            label: `${name} ${held.title}`,
            note: t('observation.seenTimes', { count: held.seen }),
            tip: t('observation.formSeenAgainTip', { name }),
          }
        })}
        onUse={(id) => {
          const held = alike.find((each) => each.id === id)
          if (held) onSeenAgain(held)
        }}
      />
      {judging !== undefined && (
        <p className="obs-hint">{t('observation.formWordingHint', { word: judging })}</p>
      )}
    </>
  )
}
