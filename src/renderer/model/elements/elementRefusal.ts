/*
 * Decides whether an element may be stored and, if not, names the reason. `HOLDS` has one test per
 * field and is also the source of the fields a patch may change, so both stay in step.
 * `elementRefusal` first asks whether the fields can be read, then the rules about dates, blocks
 * and ratings, and stops at the first that fails.
 */
import { blockRefusal } from '../buildingBlocks/blockFields.ts'
import type { RefusalKey } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import { isElementKind } from '../kinds/elementKinds.ts'
import { datesInOrder, isLifecyclePhase } from '../kinds/lifecycle.ts'
import { isPlainRecord, isText, isTextList } from '../lists/plainData.ts'
import { type FieldTests, isFlag, isIntact, optional } from './fieldTests.ts'
import { ratingsRefusal } from './ratings.ts'

/**
 * An empty list passes.
 */
const isRows = (value: unknown) => Array.isArray(value) && value.every(isPlainRecord)
const isRecordOfRows = (value: unknown) => isPlainRecord(value) && isRows(Object.values(value))
/**
 * Lets any value through, because `blockRefusal` and `ratingsRefusal` look at these fields later.
 */
const judgedByItsRule = () => true

/**
 * `id` is left out, so it is neither tested here nor open to a patch.
 */
const HOLDS: FieldTests<Omit<Element, 'id'>> = {
  kind: isElementKind,
  ref: optional(isText),
  parentId: optional(isText),
  order: optional(Number.isFinite),
  lane: optional(isText),
  name: isText,
  category: optional(isText),
  vendor: optional(isText),
  technology: optional(isText),
  platformArchetype: optional(isText),
  shared: optional(isFlag),
  description: optional(isText),
  outside: optional(isFlag),
  partyId: optional(isText),
  scopes: optional(isTextList),
  unitTypeId: optional(isText),
  extraSlots: optional(isRows),
  reportingLines: optional(isRows),
  lifecycle: isLifecyclePhase,
  lifecycleDates: optional(isPlainRecord),
  successorId: optional(isText),
  owner: optional((value) => isText(value) || (isPlainRecord(value) && isText(value.person))),
  isManaged: optional(isFlag),
  aspects: optional(isRecordOfRows),
  ratings: judgedByItsRule,
  certainty: optional(isText),
  accentColor: optional(isText),
  shapeVariant: optional(isText),
  iconKey: optional(isText),
  iconSize: optional(isText),
  icon: optional(isText),
  capabilities: judgedByItsRule,
  contexts: judgedByItsRule,
  sbbs: judgedByItsRule,
}

/** What "element.update" may change. */
export const ELEMENT_FIELDS = Object.keys(HOLDS) as readonly (keyof typeof HOLDS)[]

/**
 * Why an element cannot be so. Of a changed one only the rules about what changed are asked: an older record that
 * breaks another rule can still be renamed.
 */
export function elementRefusal(next: Element, held?: Element): RefusalKey | undefined {
  // Compares by identity, so a new object with equal content counts as changed. Without `held`,
  // each field that is set counts.
  const changes = (...fields: (keyof Element)[]) => fields.some((field) => next[field] !== held?.[field])
  // Has to come first: `datesInOrder` then receives a plain record or undefined.
  if (!isIntact(HOLDS, next, held)) return 'command.unreadable'
  if (held && changes('lifecycleDates') && !datesInOrder(next.lifecycleDates))
    return 'command.datesOutOfOrder'
  // `kind` is in the list because blocks that fitted the old kind may not fit the new one.
  const refusal = changes('kind', 'capabilities', 'contexts', 'sbbs') ? blockRefusal(next) : undefined
  if (refusal) return refusal
  // Ratings are likewise asked again when just the kind changes.
  return changes('kind', 'ratings') && ratingsRefusal(next) ? 'command.badScale' : undefined
}
