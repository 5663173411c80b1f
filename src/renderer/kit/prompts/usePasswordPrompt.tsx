import { type ReactNode, useCallback } from 'react'

import {
  type PasswordAnswer,
  PasswordDialog,
  type PasswordDialogProps,
  type SealedAbout,
} from './PasswordDialog.tsx'
import { useQuestion } from './useQuestion.ts'

/** Answers the password, or nothing when the person cancels. */
export type AskPassword = (
  mode: PasswordDialogProps['mode'],
  error?: string,
  file?: string,
) => Promise<PasswordAnswer | undefined>

export interface PasswordPromptOptions {
  /** What a copy holds that is made now. */
  copying: () => SealedAbout
  downloads?: boolean
}

/** Lets whoever saves or opens a file ask for its password, and wait. The dialog is to be drawn once. */
export function usePasswordPrompt({ copying, downloads }: PasswordPromptOptions): {
  askPassword: AskPassword
  dialog: ReactNode
} {
  const { asked, ask, answer } = useQuestion<
    Pick<PasswordDialogProps, 'mode' | 'error' | 'about'>,
    PasswordAnswer
  >()
  const askPassword = useCallback<AskPassword>(
    (mode, error, file) => ask({ mode, error, about: mode === 'set' ? copying() : { file } }),
    [ask, copying],
  )
  const dialog = asked && (
    <PasswordDialog
      key={asked.key}
      open
      {...asked.question}
      downloads={downloads}
      onCancel={answer}
      onConfirm={answer}
    />
  )
  return { askPassword, dialog }
}
