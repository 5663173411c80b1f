/*
 * Shows the open leave question, with both answers doing nothing.
 */
import { LeaveQuestion } from '../dialogs/DraftQuestion.tsx'

const ignore = () => {}

export function DialogsDraft() {
  return <LeaveQuestion open onKeep={ignore} onLeave={ignore} />
}
