import { createContext, use } from 'react'

import type { FeedbackBoard, VoteTarget } from '#shared/protocol/feedbackBoard.ts'

import type { HostedPage } from '../../source/hostedPage.ts'

/** The feedback that is read, and what a reader can do with it. */
export interface OpenBoard {
  readonly page: HostedPage
  readonly board: FeedbackBoard
  vote(target: VoteTarget, on: boolean): void
  share(item: string, on: boolean, details?: boolean): void
}

export const OpenBoardContext = createContext<OpenBoard | undefined>(undefined)

export function useOpenBoard(): OpenBoard {
  const open = use(OpenBoardContext)
  if (!open) throw new Error('no feedback is read around this part of the screen')
  return open
}
