import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { removeContainerDiagram } from '#renderer/model/boards/containerBoards.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { HomeStep } from '#renderer/shell/parts/shellParts.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** A change to the views of a stored scope, with what takes it back. */
export interface ViewChange extends Pick<HomeStep, 'back'> {
  readonly forward: readonly Command[]
}

type Read = Pick<ScopeSnapshot, 'activeDiagramId' | 'model'>

export function viewDeleted({ model, activeDiagramId }: Read, id: string): ViewChange {
  const command = removeContainerDiagram(model, id) ?? { type: 'diagram.delete', id }
  const answer = apply(fromArrays(model), command)
  if (!answer.ok) throw new ShellError(answer.reason)
  if (activeDiagramId !== id) return { forward: [command], back: () => [answer.inverse] }

  const opens = (view: string | null) => ({ type: 'scope.describe', patch: { activeDiagramId: view } })
  const next = model.diagrams.find((view) => view.id !== id)?.id ?? null
  return { forward: [command, opens(next)], back: () => [answer.inverse, opens(id)] }
}

/** Nothing where it bears the name already. */
export function viewRenamed({ model }: Read, id: string, name: string): ViewChange | undefined {
  const view = model.diagrams.find((each) => each.id === id)
  if (!view) throw new ShellError('command.gone')
  const named = (as: string) => [{ type: 'diagram.rename', id, name: as }]
  const isStill = (now: Read) =>
    now.model.diagrams.some((each) => each.id === id && each.name === name.trim())
  const back = (now: Read) => (isStill(now) ? named(view.name) : undefined)
  return view.name === name ? undefined : { forward: named(name), back }
}
