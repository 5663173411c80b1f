import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'

/** The boards that went along with an element, by name; none where no element was deleted. */
export function orphanedBoards(command: Command, before: Model, after: Model): string[] {
  if (!deletesElement(command)) return []
  return before.order.diagrams
    .filter((id) => !after.diagrams.has(id))
    .map((id) => before.diagrams.get(id)?.name ?? id)
}

function deletesElement({ type, commands }: Command): boolean {
  return (
    type === 'element.delete' || (Array.isArray(commands) && (commands as Command[]).some(deletesElement))
  )
}

/** The board to show after a change: another one where the change took the one that was shown. */
export function boardStillThere(active: string, before: Model, after: Model): string {
  const isGone = before.diagrams.has(active) && !after.diagrams.has(active)
  return isGone ? (after.order.diagrams[0] ?? active) : active
}
