import { type ReactNode, useCallback, useState } from 'react'

import { Dialog } from '../dialogs/Dialog.tsx'
import { useStrings } from '../language/useStrings.ts'
import { Progress } from '../panels/Progress.tsx'

/** Does a piece of work beside which nobody is to write, and says under the title that it goes on. */
export type UnderWay = <Answer>(title: string, work: () => Promise<Answer>) => Promise<Answer>

/** Lets whoever has long work to do hold the screen for it. The dialog is to be drawn once. */
export function useUnderWay(): { underWay: UnderWay; dialog: ReactNode } {
  const [running, setRunning] = useState<readonly { readonly title: string }[]>([])
  const underWay = useCallback<UnderWay>(async (title, work) => {
    const piece = { title }
    setRunning((others) => [...others, piece])
    try {
      return await work()
    } finally {
      setRunning((all) => all.filter((each) => each !== piece))
    }
  }, [])
  const latest = running.at(-1)
  return { underWay, dialog: latest && <UnderWayDialog title={latest.title} /> }
}

export function UnderWayDialog({ title }: { title: string }) {
  const { t } = useStrings()
  return (
    <Dialog open working title={title} onClose={() => {}}>
      <p role="status">{t('underWay.takesTime')}</p>
      <Progress label={title} />
    </Dialog>
  )
}
