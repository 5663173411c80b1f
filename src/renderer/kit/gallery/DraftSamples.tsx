import { LeaveQuestion } from '../drafts/DraftQuestion.tsx'

const ignore = () => {}

export function DialogsDraft() {
  return <LeaveQuestion open onKeep={ignore} onLeave={ignore} />
}
