import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogFacts } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Progress } from '#renderer/kit/panels/Progress.tsx'

import { pathsSaid } from './adoptionOutcome.ts'
import type { CopyProgress } from './copyScopes.ts'
import { SaidLines } from './LeftBehindSaid.tsx'
import { type AdoptionProps, useFolderAdoption } from './useFolderAdoption.ts'

/** Asks whether the browser's work is to come into the folder, shows it coming, and says what came of it. */
export function FolderAdoptionQuestion(props: AdoptionProps) {
  const { t } = useStrings()
  const { name } = props.adoption
  const { stage, copy, stop, skip, close } = useFolderAdoption(props)
  if (stage.at === 'closed') return null
  if (stage.at === 'copying') return <Copying name={name} progress={stage.progress} onStop={stop} />
  if (stage.at === 'said') {
    return (
      <Dialog
        open
        title={stage.title}
        onClose={close}
        actions={{
          also: [stage.again && { label: t('folder.adoptAgain'), onClick: copy }],
          outcome: { label: t('folder.adoptClose'), onClick: close },
        }}
      >
        <SaidLines lines={stage.lines} isFailure={stage.isFailure} />
      </Dialog>
    )
  }

  const { differs } = stage
  return (
    <Dialog
      open
      title={t('folder.adoptTitle')}
      onClose={close}
      actions={{
        cancel: { label: t('folder.adoptSkip'), onClick: skip },
        outcome: { label: t('folder.adoptCopy'), onClick: copy },
      }}
    >
      <p>{t('folder.adoptBody', { name })}</p>
      {differs.length > 0 && (
        <DialogFacts title={t('folder.adoptHolds', { count: differs.length })}>
          {t('folder.adoptHoldsDetail', { paths: pathsSaid(differs) })}
        </DialogFacts>
      )}
    </Dialog>
  )
}

interface CopyingProps {
  name: string
  progress: CopyProgress | undefined
  onStop: () => void
}

function Copying({ name, progress, onStop }: CopyingProps) {
  const { t } = useStrings()
  const [isStopping, setStopping] = useState(false)
  const stop = () => {
    setStopping(true)
    onStop()
  }
  return (
    <Dialog
      open
      working
      title={t('folder.adoptCopyingTitle')}
      onClose={() => {}}
      actions={{
        cancel: {
          label: t(isStopping ? 'folder.adoptStopping' : 'folder.adoptStop'),
          disabled: isStopping,
          onClick: stop,
        },
      }}
    >
      <p role="status">{t('folder.adoptCopying', { name })}</p>
      <Reached progress={progress} />
    </Dialog>
  )
}

/** Copying is the first half of the way, reading back the second. */
function Reached({ progress }: Pick<CopyingProps, 'progress'>) {
  const { t } = useStrings()
  if (!progress) return <Progress label={t('folder.adoptProgressLabel')} />

  const { phase, done, total } = progress
  const isChecking = phase === 'checking'
  const values = { done, total, scope: progress.name || '/' }
  return (
    <>
      <Progress
        value={isChecking ? total + done : done}
        max={2 * total}
        label={t('folder.adoptProgressLabel')}
      />
      <p>{isChecking ? t('folder.adoptChecking', values) : t('folder.adoptProgress', values)}</p>
    </>
  )
}
