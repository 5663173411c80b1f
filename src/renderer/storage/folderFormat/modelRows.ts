/*
 * Declares how the rows of elements and relations are checked when a model is read. Each reader is
 * built with `openRowOf`: fields named here are checked, unnamed ones pass through as they are,
 * and a row lacking a needed field is refused whole. Inside lists and records, a refused entry
 * falls out alone, so one bad capability does not cost the element its others. The smaller readers
 * are constants used while `elementRow` is being built, so they must stand above it.
 */
import {
  BLOCK_LEVELS,
  type BlockCapability,
  type SolutionBuildingBlock,
  type UsageContext,
} from '#renderer/model/kinds/buildingBlock.ts'
import type { AspectValue, Element } from '#renderer/model/kinds/element.ts'
import { ELEMENT_KINDS } from '#renderer/model/kinds/elementKinds.ts'
import type { LifecycleDates } from '#renderer/model/kinds/lifecycle.ts'
import { personRefOf } from '#renderer/model/kinds/personReference.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { UnitLine } from '#renderer/model/kinds/reportingLine.ts'
import {
  ASPECT_STATUSES,
  CERTAINTIES,
  INTERACTION_MODES,
  LIFECYCLE_ORDER,
  LINE_KINDS,
  PLATFORM_ARCHETYPES,
  RELATION_TYPES,
  SOLUTION_SORTS,
  SOLUTION_STATUSES,
} from '#shared/vocabulary.ts'

import { targetOf } from './lists/assignmentFiles.ts'
import { slotOf } from './lists/operatingFiles.ts'
import {
  filledText,
  flag,
  listOf,
  number,
  oneOf,
  openRowOf,
  or,
  recordsBy,
  text,
  yes,
} from './lists/readers.ts'

/**
 * A target that does not read is lost without taking the line along; a line without a role or a
 * known kind is dropped.
 */
const lineOf = openRowOf<UnitLine>(
  { role: filledText, kind: oneOf(LINE_KINDS), to: targetOf, from: filledText, until: filledText },
  ['role', 'kind'],
)

/**
 * An aspect needs all three of its fields. If one is missing, the aspect goes and the capability
 * stays. `must` survives only as true, so a stored false reads as absent.
 */
const capabilityOf = openRowOf<BlockCapability>(
  {
    id: filledText,
    text,
    must: yes,
    function: text,
    aspect: openRowOf<NonNullable<BlockCapability['aspect']>>({ scope: text, id: text, number }, [
      'scope',
      'id',
      'number',
    ]),
  },
  ['id', 'text'],
)
/**
 * `needs` has to be a record, but may be empty: levels that are not known drop out one by one.
 */
const contextOf = openRowOf<UsageContext>(
  { id: filledText, name: text, description: text, needs: recordsBy(oneOf(BLOCK_LEVELS)) },
  ['id', 'name', 'needs'],
)
/**
 * An unknown sort or status drops the whole solution, as neither has a fallback.
 */
const solutionOf = openRowOf<SolutionBuildingBlock>(
  {
    id: filledText,
    name: text,
    supplier: text,
    sort: oneOf(SOLUTION_SORTS),
    status: oneOf(SOLUTION_STATUSES),
    elements: listOf(text),
  },
  ['id', 'name', 'sort', 'status'],
)

/**
 * Only id and kind can make an element fail. A missing name becomes '' and a missing or unknown
 * lifecycle 'live', so these two are filled in; other fields that do not read are simply absent.
 */
export const elementRow = openRowOf<Element>(
  {
    id: text,
    kind: oneOf(ELEMENT_KINDS),
    name: or(text, ''),
    ref: text,
    parentId: text,
    order: number,
    lane: text,
    category: text,
    vendor: text,
    technology: text,
    platformArchetype: oneOf(PLATFORM_ARCHETYPES),
    shared: flag,
    description: text,
    outside: flag,
    partyId: text,
    scopes: listOf(text),
    unitTypeId: text,
    extraSlots: listOf(slotOf),
    reportingLines: listOf(lineOf),
    lifecycle: or(oneOf(LIFECYCLE_ORDER), 'live'),
    lifecycleDates: openRowOf<LifecycleDates>({ live: text, retiring: text, retired: text }, []),
    successorId: text,
    owner: personRefOf,
    isManaged: flag,
    aspects: recordsBy(
      openRowOf<AspectValue>({ status: oneOf(ASPECT_STATUSES), note: text, derived: yes }, ['status']),
    ),
    ratings: recordsBy(number),
    certainty: oneOf(CERTAINTIES),
    accentColor: text,
    shapeVariant: oneOf(['rounded', 'sharp', 'subtle', 'figure', 'store'] as const),
    iconKey: text,
    iconSize: oneOf(['large'] as const),
    icon: text,
    capabilities: listOf(capabilityOf),
    contexts: listOf(contextOf),
    sbbs: listOf(solutionOf),
  },
  ['id', 'kind'],
)

const arrowhead = oneOf(['arrow', 'none'] as const)

/**
 * Both ends and a known type are needed, and nothing is filled in: an unknown line style or
 * routing is left absent.
 */
export const relationRow = openRowOf<Relation>(
  {
    id: text,
    type: oneOf(RELATION_TYPES),
    sourceId: text,
    targetId: text,
    label: text,
    protocol: text,
    technology: text,
    refines: text,
    validFrom: text,
    validUntil: text,
    certainty: oneOf(CERTAINTIES),
    isBidirectional: flag,
    mode: oneOf(INTERACTION_MODES),
    color: text,
    lineStyle: oneOf(['solid', 'dashed', 'dotted'] as const),
    routing: oneOf(['orthogonal', 'straight', 'curved'] as const),
    sourceArrowhead: arrowhead,
    targetArrowhead: arrowhead,
  },
  ['id', 'type', 'sourceId', 'targetId'],
)
