import { apply } from '../allCommands/applyCommand.ts'
import type { Command, RefusalKey } from '../commands/command.ts'
import { recordsChanged, SCOPE_RECORD } from '../differences/recordsChanged.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { isScopeKind } from '../kinds/scopeKinds.ts'
import { fromArrays, type Model, type StoredModel, toArrays } from '../kinds/workingModel.ts'
import { isPlainRecord } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { type ImageEntry, imageEntryRefusal, type PictureRefusal } from '../pictures/pictureEntry.ts'
import { imageNameKey } from '../pictures/pictureNames.ts'
import { DESCRIPTION_KEYS, type ScopeContent, type ScopeDescription } from './scopeContent.ts'

/** One change to a scope; its id is the same through every retry, tab and source. */
export interface Step {
  readonly stepId: string
  readonly command: Command
  /** In milliseconds. */
  readonly at: number
}

/** A scope's content while steps are applied. */
export interface WorkingContent {
  readonly description: ScopeDescription
  readonly model: Model
  readonly images: readonly ImageEntry[]
}

type StepRefusal = RefusalKey | PictureRefusal

export type StepAnswer =
  | { readonly ok: true; readonly working: WorkingContent }
  | { readonly ok: false; readonly refused: StepRefusal }

export type StepsAnswer =
  | {
      readonly ok: true
      readonly content: ScopeContent
      readonly changed: boolean
      readonly records: readonly RecordReference[]
    }
  | { readonly ok: false; readonly refused: StepRefusal; readonly stepId: string }

/** What a source answers when a step has already gone to another scope. */
export const STEP_ELSEWHERE = 'step.elsewhere'

/** Lands all of the steps or none; steps that change nothing answer the very content given. */
export function applySteps(content: ScopeContent, steps: readonly Step[]): StepsAnswer {
  const before = workingOf(content)
  let working = before
  for (const { stepId, command } of steps) {
    const answer = applyOne(working, command)
    if (!answer.ok) return { ...answer, stepId }
    working = answer.working
  }

  const records = changedBetween(before, working)
  if (records.length === 0) return { ok: true, content, changed: false, records }

  const { description, model, images } = working
  return { ok: true, content: { ...description, model: toArrays(model), images }, changed: true, records }
}

export function workingOf({ model, images, ...description }: ScopeContent): WorkingContent {
  return { description, model: fromArrays(model), images }
}

/** What a step carries, unread as yet. */
type Fields = { readonly [field: string]: unknown }

/** The steps that act on the scope itself; all others are commands of its model. */
const SCOPE_STEPS = new Map<unknown, (working: WorkingContent, fields: Fields) => StepAnswer>([
  ['image.add', addImage],
  ['image.remove', removeImage],
  ['scope.describe', describe],
  ['scope.replace', replace],
])

export const isScopeStep = ({ type }: Command): boolean => SCOPE_STEPS.has(type)

export function applyOne(working: WorkingContent, command: Command): StepAnswer {
  if (!isPlainRecord(command)) return refused('command.unreadable')

  const step = SCOPE_STEPS.get(command.type)
  if (step) return step(working, command)

  const answer = apply(working.model, command)
  return answer.ok ? landed({ ...working, model: answer.model }) : refused(answer.reason)
}

function landed(working: WorkingContent): StepAnswer {
  return { ok: true, working }
}

function refused(reason: StepRefusal): StepAnswer {
  return { ok: false, refused: reason }
}

function addImage(working: WorkingContent, { image }: Fields): StepAnswer {
  const refusal = imageEntryRefusal(image)
  if (refusal) return refused(refusal)

  const entry = structuredClone(image) as ImageEntry
  const key = imageNameKey(entry.name)
  if (working.images.some(({ name }) => imageNameKey(name) === key)) return refused('command.taken')
  return landed({ ...working, images: [...working.images, entry] })
}

function removeImage(working: WorkingContent, { name }: Fields): StepAnswer {
  const images = working.images.filter((image) => image.name !== name)
  return images.length === working.images.length ? refused('command.gone') : landed({ ...working, images })
}

/** Sets and clears what the scope says of itself; one key that cannot be refuses them all. */
function describe(working: WorkingContent, { patch }: Fields): StepAnswer {
  if (!isPlainRecord(patch)) return refused('command.notAField')

  const description = new Map<string, unknown>(Object.entries(working.description))
  for (const [key, value] of Object.entries(patch)) {
    if (!DESCRIPTION_KEYS.some((known) => known === key)) return refused('command.notAField')
    if (value === null || value === undefined) {
      description.delete(key)
      continue
    }
    if (key === 'kind' && !isScopeKind(value)) return refused('command.notAField')
    if (key === 'unitTypeId' && (typeof value !== 'string' || value === ''))
      return refused('command.notAField')
    description.set(key, structuredClone(value))
  }
  return landed({ ...working, description: Object.fromEntries(description) })
}

/** States the whole scope anew, whatever stood there before. */
export function replace(_: WorkingContent, { content }: Fields): StepAnswer {
  if (!isPlainRecord(content) || !Array.isArray(content.images)) return refused('command.notAField')

  const { model: stored, images, ...patch } = content
  const model = readModel(stored)
  if (!model) return refused('command.notAField')

  let answer = describe({ description: {}, model, images: [] }, { patch })
  for (const image of content.images) {
    if (!answer.ok) return answer
    answer = addImage(answer.working, { image })
  }
  return answer
}

/** The model of a content that somebody sent; nothing when its lists do not hold records with ids. */
function readModel(stored: unknown): Model | undefined {
  if (!isPlainRecord(stored)) return undefined
  try {
    const model = fromArrays(stored as unknown as StoredModel)
    const ids: readonly unknown[] = Object.values(model.order).flat()
    return ids.every((id) => typeof id === 'string') ? model : undefined
  } catch {
    return undefined
  }
}

/** The records in which two contents differ: the model's, then pictures, then the scope itself. */
export function changedBetween(before: WorkingContent, after: WorkingContent): RecordReference[] {
  const inModel = recordsChanged(before.model, after.model)
  const isScopeChanged = inModel.includes(SCOPE_RECORD) || !same(before.description, after.description)
  return [
    ...inModel.filter((record) => record !== SCOPE_RECORD),
    ...imagesChanged(before.images, after.images),
    ...(isScopeChanged ? [SCOPE_RECORD] : []),
  ]
}

export function recordsBetween(before: ScopeContent, after: ScopeContent): RecordReference[] {
  return changedBetween(workingOf(before), workingOf(after))
}

function imagesChanged(before: readonly ImageEntry[], after: readonly ImageEntry[]): RecordReference[] {
  if (before === after) return []

  const was = new Map(before.map((image) => [image.name, image]))
  const is = new Map(after.map((image) => [image.name, image]))
  return [...new Set([...is.keys(), ...was.keys()])]
    .filter((name) => !same(was.get(name), is.get(name)))
    .map((id) => ({ kind: 'image', id }))
}

/** What a whole earlier state is put back for, where the first of the steps does that. */
export function putBackOf(steps: readonly Step[]): { readonly subject?: string } | undefined {
  const command = steps[0]?.command
  return command?.type === 'scope.replace' && isPlainRecord(command.putBack) ? command.putBack : undefined
}

/**
 * Why steps may not land in a scope that could be read only in part: they would take what was not read
 * for gone. A whole earlier state may, but not over what a later version wrote.
 */
export function partlyReadRefusal(
  { later }: Fields,
  steps: readonly Step[],
): 'shell.laterNotReplaced' | 'shell.unreadableNotSaved' | undefined {
  if (later) return 'shell.laterNotReplaced'
  return putBackOf(steps) ? undefined : 'shell.unreadableNotSaved'
}
