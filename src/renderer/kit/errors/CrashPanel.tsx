import './crashPanel.css'
import { useState } from 'react'

import { reasonOf } from '#shared/words/reasonOf.ts'

import { Button } from '../buttons/Button.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { CrashControls } from './ErrorBoundary.tsx'
import type { ProblemAction } from './problemOffer.ts'

const COPY_SAYS = {
  idle: 'shell.copyDiagnostics',
  copied: 'shell.diagnosticsCopied',
  failed: 'shell.copyFailed',
} as const

export interface CrashPanelProps {
  cause: unknown
  offered?: ProblemAction | undefined
  controls: CrashControls
}

export function CrashPanel({ cause, offered, controls }: CrashPanelProps) {
  const { t } = useStrings()
  const [copy, setCopy] = useState<keyof typeof COPY_SAYS>('idle')
  const copyDiagnostics = () =>
    controls.copyDiagnostics().then(
      () => setCopy('copied'),
      () => setCopy('failed'),
    )

  return (
    <div className="kit-crash">
      <div role="alert" data-testid="crash-fallback">
        <h2>{t('shell.crashed')}</h2>
        <p>{t('shell.crashedNote')}</p>
        <small>{cause instanceof Error ? `${cause.name}: ${cause.message}` : reasonOf(cause)}</small>
        <div>
          <Button variant="primary" onClick={controls.reload}>
            {t('shell.reload')}
          </Button>
          <Button onClick={() => void copyDiagnostics()}>{t(COPY_SAYS[copy])}</Button>
          {offered && (
            <Button data-testid="crash-problem-action" onClick={offered.onClick}>
              {offered.label}
            </Button>
          )}
        </div>
      </div>
    </div>
  )
}
