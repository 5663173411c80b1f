import { closedMeanwhile } from '#renderer/model/allCommands/closedMeanwhile.ts'
import { replacedIn } from '#renderer/model/allCommands/replaced.ts'
import { modelAfter, numbersAfter, stepsOver } from '#renderer/model/allCommands/stepsOver.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { neededBack } from '#renderer/model/history/neededBack.ts'
import { RECORD_LIST_NAMES, recordId } from '#renderer/model/kinds/recordLists.ts'
import { fromArrays, type Model, storedForm, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type DraftVersions, mergeDraft } from '#renderer/model/lists/mergeDraft.ts'
import { contentOf, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { SessionSnapshot } from '../modelSession/modelSession.ts'
import { logosOver } from './descriptionSteps.ts'
import type { ScopeWriter } from './scopeWriter.ts'

/** What was stored when steps were made on it. */
export interface Began extends Pick<ScopeSnapshot, 'logoLibrary'> {
  readonly model: Model
}

/**
 * Writes the steps onto whatever stands; what others removed and they need comes back first. Only where they still do
 * not fit is the scope stated anew, with the records that this session changed as it has them. Answers the revision.
 */
export async function mineOverTheirs(
  writer: ScopeWriter,
  steps: readonly Step[],
  { began, mine }: { readonly began: Began; readonly mine: SessionSnapshot },
): Promise<string> {
  const landed = await unlessRefused(() => writeOver(writer, steps, began))
  if (landed !== undefined) return landed

  const stored = await writer.read()
  const theirs = stored ? fromArrays(stored.model) : began.model
  const back = neededBack(commandsOf(steps), { began: began.model, now: theirs })
  const puttingBack = back.length > 0 ? [stepOf({ ...transaction(back), put: true })] : []
  const now = modelAfter(theirs, puttingBack)
  const all = [...puttingBack, ...stepsOver(steps, began.model, now)]
  const fitted = await unlessRefused(() => writer.write(all, stored?.revision))
  if (fitted !== undefined) return fitted

  const { activeDiagramId, logoLibrary, images } = mine
  // Made of the steps, since the session shows also those that may not land.
  const draft = storedForm(modelAfter(began.model, steps))
  const model = recordsOver({ started: storedForm(began.model), draft, now: storedForm(now) })
  // Of all else that the scope says of itself, the stored is the newer. A type that was to follow a unit gives way.
  const content = contentOf({ ...mine, ...stored, model, activeDiagramId, logoLibrary, images })
  return writer.write([stepOf({ type: 'scope.replace', content })], stored?.revision)
}

/** Nothing where a command does not fit what stands there. */
export async function unlessRefused(write: () => Promise<string>): Promise<string | undefined> {
  try {
    return await write()
  } catch (cause) {
    if (cause instanceof ShellError && cause.key.startsWith('command.')) return undefined
    throw cause
  }
}

function recordsOver(versions: DraftVersions<StoredModel>): StoredModel {
  const entries = RECORD_LIST_NAMES.map((list) => [list, (record: never) => recordId(list, record)])
  return mergeDraft({ ...versions, entries: Object.fromEntries(entries) as object }).record
}

/** Writes the steps onto whatever stands; where they do not fit there, it fails. */
export async function writeOver(writer: ScopeWriter, steps: readonly Step[], began: Began): Promise<string> {
  const isLaid = Object.keys(replacedIn(began.model, commandsOf(steps))).length > 0
  const stored = isLaid ? await writer.read() : undefined
  return stored ? writer.write(onto(stored, steps, began), stored.revision) : writer.write(steps)
}

/** The same once the scope was left: no session parts what is new from what others made meanwhile. */
export async function writeAfterAll(
  writer: ScopeWriter,
  steps: readonly Step[],
  began: Began,
): Promise<void> {
  const stored = await writer.read()
  if (!stored) throw new ShellError('shell.scopeGone')
  const now = fromArrays(stored.model)
  const [closed] = closedMeanwhile(steps, began.model, now)
  if (closed) throw new ShellError(closed.reason)
  const over = onto(stored, steps, began)
  const parting = numbersAfter(now, over).map((command) => stepOf(command))
  await writer.write([...over, ...parting], stored.revision)
}

function onto(stored: ScopeSnapshot, steps: readonly Step[], began: Began): readonly Step[] {
  return stepsOver(steps, began.model, fromArrays(stored.model)).map((step) => ({
    ...step,
    command: logosOver(step.command, began.logoLibrary, stored.logoLibrary),
  }))
}

const commandsOf = (steps: readonly Step[]) => steps.map(({ command }) => command)
