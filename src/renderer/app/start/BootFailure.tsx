import './bootFailure.css'
import { describeCause } from '#renderer/host/diagnosticLines.ts'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { useComingBack } from './useComingBack.ts'

interface BootFailureProps {
  s: Translate
  error: unknown
  onStartFresh: () => void
  onReload: () => void
}

/** Stands in place of an app that could not start. */
export function BootFailure({ s, error, onStartFresh, onReload }: BootFailureProps) {
  // A server that is out of reach is no failure of the app, and nothing there is lost.
  if (error instanceof ShellError && error.key === 'kit.state.noAnswer') {
    const { where = '', server = '' } = error.params ?? {}
    return <OutOfReach where={String(where)} server={String(server)} {...{ s, onStartFresh, onReload }} />
  }
  return (
    <main className="boot-failure" role="alert">
      <h1>{s('shell.bootFailed')}</h1>
      <p>{s('shell.bootFailedNote')}</p>
      <details>
        <summary>{s('shell.problemDetails')}</summary>
        <pre>{describeCause(error)}</pre>
      </details>
      <p className="boot-failure__acts">
        <Button variant="primary" onClick={onStartFresh}>
          {s('shell.startFresh')}
        </Button>
        <Button variant="quiet" onClick={onReload}>
          {s('shell.reload')}
        </Button>
      </p>
    </main>
  )
}

interface OutOfReachProps extends Omit<BootFailureProps, 'error'> {
  where: string
  server: string
}

function OutOfReach({ where, server, s, onStartFresh, onReload }: OutOfReachProps) {
  const { retryIn, tryNow } = useComingBack(server, onReload)
  return (
    <main className="boot-offline">
      <PageState
        state="offline"
        where={where}
        retryIn={retryIn}
        onRetry={() => void tryNow()}
        actions={
          <Button variant="quiet" onClick={onStartFresh}>
            {s('shell.startFresh')}
          </Button>
        }
      />
    </main>
  )
}
