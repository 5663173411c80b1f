import type { Records } from '../kinds/recordLists.ts'
import type { ModelFields, WorkingRecords } from '../kinds/workingModel.ts'

/**
 * What tells the members of a list apart that have no id of their own; the ids in a history are those of other records.
 * Where nothing does, each is known by all that it says.
 */
const MEMBER_KEYS: { readonly [Field in ListWithoutIds | 'history']: string } = {
  alsoBasedOn: '',
  aspectConfig: 'key',
  aspectScales: 'key',
  attempts: '',
  defaultAspectConfig: 'key',
  duties: 'responsibility',
  elements: 'elementId',
  extraSlots: 'role',
  history: '',
  lines: 'relationId',
  links: 'shapeId',
  milestones: '',
  moves: 'unitId',
  relations: '',
  reportingLines: '',
  reportsTo: '',
  routes: 'relationId',
  sharpened: '',
  signers: 'name',
  slots: 'role',
  waypoints: '',
}

/**
 * What names the parts of a field that has one for each element, column or the like. A patch claims only the parts that
 * it states, though it replaces the whole field: without a row here it takes out what others wrote beside them.
 */
const PART_KEYS: { readonly [Field in FieldInParts]: 'id' | 'word' } = {
  areaSpans: 'id',
  aspects: 'word',
  boxes: 'id',
  cells: 'id',
  coverage: 'id',
  edgeRoutes: 'id',
  explicitFields: 'id',
  groups: 'id',
  itemPlaces: 'id',
  lifecycleDates: 'word',
  members: 'id',
  needs: 'id',
  nodes: 'id',
  poster: 'word',
  ratings: 'word',
  settings: 'word',
  strength: 'id',
  zones: 'word',
}

export function memberKey(field: string): string {
  return Object.hasOwn(MEMBER_KEYS, field) ? MEMBER_KEYS[field as ListWithoutIds] : 'id'
}

export const hasParts = (field: string) => Object.hasOwn(PART_KEYS, field)
export const hasPartsById = (field: string) => hasParts(field) && PART_KEYS[field as FieldInParts] === 'id'

type AnyRecord = ModelFields | Records[keyof Records]
type ListWithoutIds = Lists<AnyRecord>
/** The last four have a fixed set of parts; the settings of a board are several of its fields that are stated in one. */
type FieldInParts =
  | Parts<AnyRecord | WorkingRecords[keyof WorkingRecords]>
  | 'lifecycleDates'
  | 'poster'
  | 'settings'
  | 'zones'

type Lists<Held, Field = never> = Held extends readonly (infer Item)[]
  ? (Item extends object ? ('id' extends keyof Item ? never : Field) : never) | Lists<Item>
  : Held extends object
    ? { [Name in keyof Held]-?: Lists<Held[Name], Name> }[keyof Held]
    : never

type Parts<Held, Field = never> = Held extends readonly (infer Item)[]
  ? Parts<Item, Field>
  : Held extends ReadonlyMap<string, infer Row>
    ? Field | Parts<Row>
    : Held extends object
      ? {
          [Name in keyof Held]-?: string extends Name ? Field | Parts<Held[Name]> : Parts<Held[Name], Name>
        }[keyof Held]
      : never
