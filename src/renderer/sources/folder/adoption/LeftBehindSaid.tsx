import { useSyncExternalStore } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { leftBehind } from './leftBehind.ts'

/** Tells somebody who is back in the browser's storage what the folder did not take. */
export function LeftBehindSaid() {
  const { t } = useStrings()
  const said = useSyncExternalStore(leftBehind.on, leftBehind.now)
  if (!said) return null

  const close = () => leftBehind.say(undefined)
  return (
    <Dialog
      open
      title={said.title}
      onClose={close}
      actions={{ outcome: { label: t('folder.adoptStay'), onClick: close, 'data-testid': 'adopt-close' } }}
    >
      <SaidLines lines={said.lines} isFailure={said.isFailure} />
    </Dialog>
  )
}

export function SaidLines({
  lines,
  isFailure = false,
}: {
  lines: readonly string[]
  isFailure?: boolean | undefined
}) {
  return (
    <div role={isFailure ? 'alert' : 'status'}>
      {lines.map((line) => (
        <p key={line}>{line}</p>
      ))}
    </div>
  )
}
