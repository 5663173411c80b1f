import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { AgentRun, ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { useSessionSteps } from '../activity/useSessionSteps.ts'
import { useStepsLeft } from './useStepsLeft.ts'

export type FrameBand = BandProps & { id: string }

type Session = NonNullable<ShellParts['moves']['driving']['session']>

interface Ended {
  readonly client: string | undefined
  readonly byPerson: boolean
  readonly since: string
}

/** Says that an agent moves the app, and what it did once it has ended. */
export function useAgentBand(facts: ScreenFacts | undefined): FrameBand | undefined {
  const { t } = useStrings()
  const { moves } = useParts()
  const { session, stopped } = moves.driving
  const [last, setLast] = useState<Session | undefined>(session)
  const [ended, setEnded] = useState<Ended>()
  if (last !== session) {
    setLast(session)
    const { client, since = '' } = last ?? {}
    setEnded(!session && last ? { client, byPerson: stopped !== undefined, since } : undefined)
  }

  // The screen tells of itself no more than once that there is something to undo, and each step counts.
  useSessionSteps()
  const since = Date.parse((session ?? ended)?.since ?? '')
  const left = useStepsLeft(since)
  const run = facts?.kind === 'workspace' ? facts.agentRun?.(since) : undefined
  const steps = left + (run?.steps ?? 0)
  if (session) return drivingBand(session, steps, () => moves.stop(), t)
  return ended && endedBand(ended, { newest: 0, ...run, steps }, () => setEnded(undefined), t)
}

const nameOf = (client: string | undefined, t: Translate) => client || t('agent.someone')

function drivingBand({ client, purpose }: Session, steps: number, stop: () => void, t: Translate): FrameBand {
  const name = nameOf(client, t)
  const count = steps > 0 && plural(t, { one: 'frame.agentCountOne', other: 'frame.agentCount' }, steps)
  return {
    id: 'agent',
    tone: 'agent',
    title: purpose ? t('agent.drivingFor', { name, purpose }) : t('agent.driving', { name }),
    detail: [count, t('agent.drivingHint')].filter(Boolean).join(' '),
    action: (
      <Button size="small" onClick={stop}>
        {t('agent.stop')}
      </Button>
    ),
  }
}

function endedBand(
  { client, byPerson }: Ended,
  { steps, newest, undo, putBack }: AgentRun,
  dismiss: () => void,
  t: Translate,
): FrameBand {
  const name = nameOf(client, t)
  const takeBack = undo ?? putBack
  const all = undo ? t('frame.undoThem') : t('frame.putThemBack')
  const some = plural(t, { one: 'frame.undoNewestOne', other: 'frame.undoNewest' }, newest)
  const finished = { one: 'frame.agentFinishedOne', other: 'frame.agentFinished' }
  return {
    id: 'agent',
    tone: 'agent',
    title: byPerson ? t('frame.agentStopped', { name }) : plural(t, finished, steps, { name }),
    action: (
      <>
        {takeBack && (
          <Button
            size="small"
            onClick={() => {
              takeBack()
              dismiss()
            }}
          >
            {newest === steps ? all : some}
          </Button>
        )}
        <Button size="small" variant="quiet" onClick={dismiss}>
          {t('frame.dismiss')}
        </Button>
      </>
    ),
  }
}
