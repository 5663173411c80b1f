import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BandProps } from '#renderer/kit/pages/Band.tsx'
import type { AgentRun, ScreenFacts } from '#renderer/shell/frame/screenFacts.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

export type FrameBand = BandProps & { id: string }

type Session = NonNullable<ShellParts['moves']['driving']['session']>

interface Ended {
  readonly client: string | undefined
  readonly byPerson: boolean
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
    setEnded(!session && last ? { client: last.client, byPerson: stopped !== undefined } : undefined)
  }

  const run = facts?.kind === 'workspace' ? facts.agentRun?.() : undefined
  if (session) return drivingBand(session, run, () => moves.stop(), t)
  return ended && endedBand(ended, run, () => setEnded(undefined), t)
}

const nameOf = (client: string | undefined, t: Translate) => client || t('agent.someone')

function drivingBand(
  { client, purpose }: Session,
  run: AgentRun | undefined,
  stop: () => void,
  t: Translate,
): FrameBand {
  const name = nameOf(client, t)
  const count = run && plural(t, { one: 'frame.agentCountOne', other: 'frame.agentCount' }, run.steps)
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
  run: AgentRun | undefined,
  dismiss: () => void,
  t: Translate,
): FrameBand {
  const name = nameOf(client, t)
  const { steps, undo, putBack } = run ?? { steps: 0 }
  const finished = { one: 'frame.agentFinishedOne', other: 'frame.agentFinished' }
  return {
    id: 'agent',
    tone: 'agent',
    title: byPerson ? t('frame.agentStopped', { name }) : plural(t, finished, steps, { name }),
    action: (
      <>
        {undo && (
          <Button size="small" onClick={() => undo()}>
            {t('frame.undoThem')}
          </Button>
        )}
        {putBack && (
          <Button size="small" onClick={() => putBack()}>
            {t('frame.putThemBack')}
          </Button>
        )}
        <Button size="small" variant="quiet" onClick={dismiss}>
          {t('frame.dismiss')}
        </Button>
      </>
    ),
  }
}
