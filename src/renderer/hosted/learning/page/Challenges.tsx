/*
 * Lists the challenges whose state is worth showing and previews the selected one, with its facts,
 * findings and stages. `Challenges` keeps only the id of the opened challenge and looks the rest
 * up in its props at each drawing, so the preview follows new data. Accepting an offer goes out
 * through `progress`, while a press on an open finding travels up through `onShow`, which closes
 * the preview and opens the place.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { Preview } from '#renderer/kit/recordPage/Preview.tsx'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { Challenge, ChallengeFinding } from '#shared/protocol/progressAnswer.ts'

import { challengeName, challengeStatus, isKnownTemplate } from '../progress/challengeWords.ts'
import type { ProgressClient } from '../progress/progressClient.ts'
import { findingWords } from './findingWords.ts'

interface ChallengesProps extends Pick<SourceScreenProps, 'open'> {
  challenges: readonly Challenge[]
  progress: Pick<ProgressClient, 'accept'>
}

/**
 * A challenge in another state appears neither in the list nor among the ids that the preview
 * steps through.
 */
const SHOWN: readonly string[] = ['accepted', 'cleared', 'finished', 'offered']

export function Challenges({ challenges, progress, open }: ChallengesProps) {
  const { t, language } = useStrings()
  const [openId, setOpen] = useState<string>()
  const shown = challenges.filter(({ state }) => SHOWN.includes(state))
  // Stands after the hooks, which have to run in the same order at each drawing, and leaves no
  // empty section behind.
  if (shown.length === 0) return null
  // Undefined when nothing is selected or when the selected challenge has left `shown`; the
  // preview then goes away by itself.
  const opened = shown.find(({ challenge }) => challenge === openId)
  const title = t('hosted.learn.page.challenges')
  return (
    <Section title={title}>
      <List
        label={title}
        rowGuide="learn.challenge"
        groups={[
          {
            id: '',
            label: '',
            rows: shown.map((each) => ({
              id: each.challenge,
              text: challengeName(each, t),
              note:
                each.state === 'offered'
                  ? t('hosted.learn.page.offered')
                  : challengeStatus(each, t, language),
            })),
          },
        ]}
        selectedId={openId}
        onOpen={setOpen}
      />
      {opened && (
        <Preview
          size="compact"
          ids={shown.map(({ challenge }) => challenge)}
          currentId={opened.challenge}
          onSelect={setOpen}
          title={challengeName(opened, t)}
          foot={
            opened.state === 'offered' && (
              <Button
                variant="primary"
                onClick={() => {
                  // Closes without waiting for `accept`; what comes of it shows here only through
                  // new `challenges`.
                  setOpen(undefined)
                  void progress.accept(opened.challenge)
                }}
              >
                {t('hosted.learn.page.accept')}
              </Button>
            )
          }
        >
          <ChallengeBody
            challenge={opened}
            onShow={(scope, at) => {
              setOpen(undefined)
              // The challenge gives the scope and the finding gives the rest of the place.
              open({ scope, ...at })
            }}
          />
        </Preview>
      )}
    </Section>
  )
}

interface ChallengeBodyProps {
  challenge: Challenge
  onShow: (scope: string, at: NonNullable<ChallengeFinding['at']>) => void
}

function ChallengeBody({ challenge, onShow }: ChallengeBodyProps) {
  const { t, language } = useStrings()
  const { scope, scopeName, state, template, period, ends, stages, done } = challenge
  // Only these two states still run against the clock, so a cleared or finished challenge shows no
  // time left.
  const isOn = state === 'accepted' || state === 'offered'
  // Facts that do not apply are `false` and are filtered out before joining, so no stray dot
  // appears between them.
  const facts = [
    scope !== undefined && t('hosted.progress.details.inScope', { scope: scopeName ?? scope }),
    challengeStatus(challenge, t, language),
    isOn && timeLeft(),
  ].filter(Boolean)
  // A monthly challenge has its own sentence on what counts, and no list of findings.
  const isMonthly = period === 'month'
  return (
    <>
      <p className="learn-page__quiet">{facts.join(' · ')}</p>
      {isKnownTemplate(template) && <p>{t(`hosted.progress.why.${template}`)}</p>}
      <p className="learn-page__quiet">
        {t(isMonthly ? 'hosted.progress.details.countsMonth' : 'hosted.progress.details.counts')}
      </p>
      {!isMonthly && <Findings challenge={challenge} onShow={onShow} />}
      {stages && <Stages stages={stages} met={done} />}
    </>
  )

  // Rounds up to whole days of 86,400,000 ms. With 36 hours to go, 1.5 becomes 2 and the count is
  // shown; with 20 hours, 0.83 becomes 1 and it is the last day. An end already past gives 0 or
  // less and reads as the last day too.
  function timeLeft(): string {
    const days = Math.ceil((ends - Date.now()) / 86_400_000)
    return days > 1
      ? t('hosted.progress.details.left', { count: days })
      : t('hosted.progress.details.lastDay')
  }
}

/** With the mark of each state. */
const FINDING_STATES: ReadonlyMap<string, readonly [mark: string, key: string]> = new Map([
  ['done', ['✓', 'hosted.progress.finding.done']],
  ['gone', ['–', 'hosted.progress.finding.gone']],
  ['open', ['○', 'hosted.progress.finding.open']],
  ['others', ['–', 'hosted.progress.finding.others']],
])

/**
 * Missing `findings` means that they are not known and gets a sentence saying so, while an empty
 * array gives an empty list. The button appears only for an open finding with both a scope and an
 * `at`, because `onShow` needs the two.
 */
function Findings({ challenge: { findings, scope }, onShow }: ChallengeBodyProps) {
  const { t, language } = useStrings()
  return (
    <Section title={t('hosted.progress.details.findings')}>
      {findings ? (
        <ul className="learn-page__marked">
          {findings.map((finding) => {
            const { key, state, at, name } = finding
            // A state that is not in the map gets a dash and no word, rather than failing.
            const [mark, word] = FINDING_STATES.get(state) ?? ['–']
            const words = findingWords(finding, t, language)
            return (
              <li key={key} data-state={state}>
                <span aria-hidden>{mark}</span>
                <span>
                  {words} {word && <small>{t(word)}</small>}
                </span>
                {state === 'open' && scope !== undefined && at && (
                  <Button
                    size="small"
                    aria-label={t('hosted.progress.finding.showNamed', { name: name ?? words })}
                    onClick={() => onShow(scope, at)}
                  >
                    {t('hosted.progress.finding.show')}
                  </Button>
                )}
              </li>
            )
          })}
        </ul>
      ) : (
        <p className="learn-page__quiet">{t('hosted.progress.details.unknown')}</p>
      )}
    </Section>
  )
}

/**
 * Stages with a string of their own. Any other is shown by its bare key, so a new stage needs both
 * an entry here and a string.
 */
const STAGES: ReadonlySet<string> = new Set([
  'adopted',
  'cause',
  'concluded',
  'experiment',
  'observation',
  'retiredCleanly',
  'reviewed',
  'solution',
])

/**
 * `met` is a count and not an index, and it takes the stages in order: with 2 met out of 4, the
 * first two bear a tick and the others the numbers 3 and 4. Stage names serve as keys, so they
 * must not repeat within a challenge.
 */
function Stages({ stages, met }: { stages: readonly string[]; met: number }) {
  const { t } = useStrings()
  return (
    <Section title={t('hosted.progress.details.stages')}>
      <ol className="learn-page__marked">
        {stages.map((stage, index) => (
          <li key={stage}>
            <span aria-hidden>{index < met ? '✓' : index + 1}</span>
            <span>
              {STAGES.has(stage) ? t(`hosted.progress.stage.${stage}`) : stage}{' '}
              <small>{t(index < met ? 'hosted.progress.stage.met' : 'hosted.progress.finding.open')}</small>
            </span>
          </li>
        ))}
      </ol>
    </Section>
  )
}
