import type { WorkTrouble } from '#renderer/shell/frame/screenFacts.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

/** What is amiss between the open scope and what is stored of it, with the ways out. */
export function workTrouble(
  { project, document, files, pickers, recovering }: WorkspaceParts,
  status: SaveStatus,
  openHistory: () => void,
  s: Translate,
): WorkTrouble | undefined {
  const { takeTheirs, keepMine } = document
  const { unreadable = [] } = project
  if (status === 'external-changed' || status === 'conflict') {
    return {
      title: s('shell.changedElsewhere'),
      body: s(status === 'conflict' ? 'shell.conflictThere' : 'shell.changedThere'),
      acts: [
        { label: s('shell.takeTheirs'), run: () => void takeTheirs() },
        { label: s('shell.keepMine'), run: keepMine },
        { label: s('shell.saveACopy'), run: () => void files.saveWorkingFile() },
      ],
    }
  }
  if (unreadable.length === 0) return undefined
  return {
    title: s('work.unreadableTitle'),
    body: s('work.unreadableBody', { files: unreadable.join(', ') }),
    acts: recovering
      ? [
          { label: s('shell.putBackFromHistory'), run: openHistory },
          { label: s('shell.bringInWorkingFile'), run: pickers.document.open },
        ]
      : [],
  }
}
