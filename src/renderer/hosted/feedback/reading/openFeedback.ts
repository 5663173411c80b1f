/*
 * Passes the page, its board and the acts of voting and sharing down through a React context, so
 * that the lists and readers need no props for them.
 */
import { createContext, use } from 'react'

import type { FeedbackBoard, VoteTarget } from '#shared/protocol/feedbackBoard.ts'

import type { HostedPage } from '../../source/hostedPage.ts'

/** The feedback that is read, and what a reader can do with it. */
export interface OpenFeedback {
  readonly page: HostedPage
  readonly board: FeedbackBoard
  vote(target: VoteTarget, on: boolean): void
  share(item: string, on: boolean, details?: boolean): void
}

/**
 * The default is undefined so that useOpenFeedback can tell a missing provider and throw, instead
 * of handing out an empty board.
 */
export const OpenFeedbackContext = createContext<OpenFeedback | undefined>(undefined)

export function useOpenFeedback(): OpenFeedback {
  const open = use(OpenFeedbackContext)
  if (!open) throw new Error('no feedback is read around this part of the screen')
  return open
}
