import { type ReactNode, useMemo } from 'react'

import { ConfirmDialog } from '../dialogs/ConfirmDialog.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type Destination, type DestinationQuestion, OpenIntoDialog } from './OpenIntoDialog.tsx'
import { useQuestion } from './useQuestion.ts'

type Question = { destination: DestinationQuestion } | { occupied: string }

export interface OpenIntoPrompts {
  askDestination: (question: DestinationQuestion) => Promise<Destination | undefined>
  /** Whether the place of that name may be written over. */
  confirmReplace: (name: string) => Promise<boolean>
}

/** Lets whoever opens a file ask where it goes, and wait. The dialogs are to be drawn once. */
export function useOpenIntoPrompt(): { prompts: OpenIntoPrompts; dialogs: ReactNode } {
  const { t } = useStrings()
  const { asked, ask, answer } = useQuestion<Question, Destination>()
  const prompts = useMemo(
    () => ({
      askDestination: (destination: DestinationQuestion) => ask({ destination }),
      confirmReplace: async (name: string) => (await ask({ occupied: name })) === 'here',
    }),
    [ask],
  )
  if (!asked) return { prompts, dialogs: null }

  const { question, key } = asked
  const dialogs =
    'destination' in question ? (
      <OpenIntoDialog key={key} question={question.destination} onAnswer={answer} />
    ) : (
      <ConfirmDialog
        open
        title={t('openInto.occupiedTitle')}
        body={t('openInto.occupiedBody', { name: question.occupied })}
        confirmLabel={t('openInto.occupiedConfirm', { name: question.occupied })}
        cancelLabel={t('common.cancel')}
        onCancel={() => answer()}
        onConfirm={() => answer('here')}
      />
    )
  return { prompts, dialogs }
}
