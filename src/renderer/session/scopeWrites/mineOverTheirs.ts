import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { commandOver, replacedIn } from '#renderer/model/allCommands/commandOver.ts'
import { fromArrays, type Model } from '#renderer/model/kinds/workingModel.ts'
import { contentOf } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { SessionSnapshot } from '../modelSession/modelSession.ts'
import type { ScopeWriter } from './scopeWriter.ts'

/**
 * Writes the steps onto whatever stands. Only where they no longer fit is the whole scope stated anew, as this
 * session has it. Answers the revision.
 */
export async function mineOverTheirs(
  writer: ScopeWriter,
  steps: readonly Step[],
  {
    began,
    mine,
  }: { /** What the steps were made on. */ readonly began: Model; readonly mine: SessionSnapshot },
): Promise<string> {
  try {
    return await writeOver(writer, steps, began)
  } catch (cause) {
    const isRefusedStep = cause instanceof ShellError && cause.key.startsWith('command.')
    if (!isRefusedStep) throw cause
  }
  const stored = await writer.read()
  const { model, activeDiagramId, logoLibrary, images } = mine
  // A session changes nothing else, so what the stored scope says of itself is the newer.
  const content = contentOf({ ...mine, ...stored, model, activeDiagramId, logoLibrary, images })
  return writer.write([stepOf({ type: 'scope.replace', content })], stored?.revision)
}

/** Writes the steps, made on that model, onto whatever stands; where they do not fit there, it fails. */
export async function writeOver(writer: ScopeWriter, steps: readonly Step[], began: Model): Promise<string> {
  const isLaid = Object.keys(replacedIn(began, commandsOf(steps))).length > 0
  const stored = isLaid ? await writer.read() : undefined
  return stored
    ? writer.write(stepsOver(steps, began, fromArrays(stored.model)), stored.revision)
    : writer.write(steps)
}

/** The steps as they land on what others have written since. */
export function stepsOver<Each extends Step>(
  steps: readonly Each[],
  began: Model,
  now: Model,
): readonly Each[] {
  const replaced = replacedIn(began, commandsOf(steps))
  return steps.map((step) => ({ ...step, command: commandOver(step.command, replaced, now).command }))
}

const commandsOf = (steps: readonly Step[]) => steps.map(({ command }) => command)

export function modelAfter(model: Model, steps: readonly Step[]): Model {
  return steps.reduce((before, { command }) => {
    const answer = apply(before, command)
    return answer.ok ? answer.model : before
  }, model)
}
