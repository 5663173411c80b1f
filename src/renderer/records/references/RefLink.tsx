import type { ReactNode } from 'react'

import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'

/** Leads to a record. The text around it may be a preview of one that is being written. */
export function RefLink({ onOpen, children }: { onOpen: () => void; children: ReactNode }) {
  return <PanelLink onPress={() => leaveWithDrafts(onOpen)}>{children}</PanelLink>
}
