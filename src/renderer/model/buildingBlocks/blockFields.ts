import { SOLUTION_SORTS, SOLUTION_STATUSES } from '#shared/vocabulary.ts'

import type { RefusalKey } from '../commands/command.ts'
import { BLOCK_LEVELS, type BlockLevel, type UsageContext } from '../kinds/buildingBlock.ts'
import type { Element } from '../kinds/element.ts'
import { isPlainRecord, isRowsWithId, isText } from '../lists/plainData.ts'

export function isBlockLevel(value: unknown): value is BlockLevel {
  return isOneOf(BLOCK_LEVELS, value)
}

/** The level so many steps up or down; past either end it goes on at the other. */
export function nextLevel(level: BlockLevel, step = 1): BlockLevel {
  const count = BLOCK_LEVELS.length
  return ((((level + step) % count) + count) % count) as BlockLevel
}

/** Why an element cannot carry what makes a building block. */
export function blockRefusal(
  element: Pick<Element, 'kind' | 'capabilities' | 'contexts' | 'sbbs'>,
): RefusalKey | undefined {
  const { capabilities, contexts, sbbs } = element
  if (capabilities === undefined && contexts === undefined && sbbs === undefined) return undefined
  const holds =
    element.kind === 'buildingBlock' &&
    areRows(capabilities, ({ text }) => isSaid(text)) &&
    areRows(contexts, ({ name, needs }) => isSaid(name) && needsHold(needs, capabilities)) &&
    areRows(
      sbbs,
      ({ name, sort, status }) =>
        isSaid(name) && isOneOf(SOLUTION_SORTS, sort) && isOneOf(SOLUTION_STATUSES, status),
    )
  return holds ? undefined : 'command.badBlock'
}

/** Rows of outside origin: each with an id of its own, and each as it should be. */
function areRows(rows: unknown = [], holds: (row: { readonly [field: string]: unknown }) => boolean) {
  if (!isRowsWithId(rows)) return false
  const ids = new Set(rows.map(({ id }) => id))
  return ids.size === rows.length && !ids.has('') && rows.every((row) => holds({ ...row }))
}

function needsHold(needs: unknown, capabilities: Element['capabilities'] = []): boolean {
  const known = new Set(capabilities.map(({ id }) => id))
  return (
    isPlainRecord(needs) && Object.entries(needs).every(([id, level]) => known.has(id) && isBlockLevel(level))
  )
}

const isSaid = (value: unknown) => isText(value) && value.trim() !== ''

function isOneOf(values: readonly unknown[], value: unknown): boolean {
  return values.includes(value)
}

function chapterHeading({ name }: Pick<UsageContext, 'name'>): string {
  return `## ${name.trim()}`
}

/** The document with a chapter for every context that has none yet. */
export function withChapters(document: string, contexts: readonly UsageContext[]): string {
  const lines = new Set(document.split('\n').map((line) => line.trim()))
  const missing = contexts
    .filter((context) => !lines.has(chapterHeading(context)))
    .map((context) => `${chapterHeading(context)}\n\n${context.description?.trim() ?? ''}`.trimEnd())
  if (missing.length === 0) return document
  const before = document.trim() === '' ? [] : [document.trimEnd()]
  return `${[...before, ...missing].join('\n\n')}\n`
}

export function withoutCapability(
  contexts: readonly UsageContext[],
  capability: string,
): readonly UsageContext[] {
  return contexts.map((context) => {
    if (!Object.hasOwn(context.needs, capability)) return context
    const { [capability]: _left, ...needs } = context.needs
    return { ...context, needs }
  })
}
