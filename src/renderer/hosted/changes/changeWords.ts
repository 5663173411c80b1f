import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const FIELDS: ReadonlyMap<string, string> = new Map([
  ['accentColor', 'field.accentColour'],
  ['addresses', 'solution.addresses'],
  ['aspectConfig', 'hosted.field.aspects'],
  ['aspects', 'hosted.field.aspects'],
  ['author', 'settings.defaultAuthor'],
  ['benefit', 'solution.benefitField'],
  ['body', 'hosted.field.text'],
  ['category', 'field.category'],
  ['certainty', 'field.certainty'],
  ['client', 'group.client'],
  ['color', 'field.colour'],
  ['cost', 'solution.costField'],
  ['description', 'field.description'],
  ['duties', 'operating.duties'],
  ['explains', 'observation.explains'],
  ['extraSlots', 'operating.filterRoles'],
  ['from', 'operating.lineFrom'],
  ['groups', 'principles.groupsField'],
  ['hypothesis', 'solution.hypothesis'],
  ['icon', 'field.icon'],
  ['iconKey', 'field.icon'],
  ['iconSize', 'field.iconSize'],
  ['implications', 'principles.implications'],
  ['isBidirectional', 'field.direction'],
  ['keywords', 'principles.keywords'],
  ['kind', 'org.kind'],
  ['label', 'field.label'],
  ['lane', 'sheet.lane'],
  ['lifecycle', 'field.lifecycle'],
  ['lifecycleDates', 'hosted.field.lifecycleDates'],
  ['lifecycleDates/live', 'field.date.live'],
  ['lifecycleDates/retired', 'field.date.retired'],
  ['lifecycleDates/retiring', 'field.date.retiring'],
  ['lineStyle', 'field.lineStyle'],
  ['measure', 'solution.measure'],
  ['milestones', 'roadmap.milestones'],
  ['name', 'field.name'],
  ['order', 'sheet.place'],
  ['outside', 'field.outside'],
  ['owner', 'field.owner'],
  ['parentId', 'field.partOf'],
  ['partyId', 'field.maintainedBy'],
  ['platformArchetype', 'field.platformArchetype'],
  ['protocol', 'field.protocol'],
  ['purpose', 'doc.purpose'],
  ['ratings', 'hosted.field.ratings'],
  ['rationale', 'principles.rationale'],
  ['reason', 'check.mark.reason'],
  ['reportingLines', 'unit.lines'],
  ['reportsTo', 'operating.reportsTo'],
  ['result', 'solution.result'],
  ['routing', 'field.routing'],
  ['scopes', 'hosted.field.scopes'],
  ['shapeVariant', 'field.shape'],
  ['shared', 'field.shared'],
  ['short', 'operating.short'],
  ['signers', 'adr.signers'],
  ['slots', 'operating.filterRoles'],
  ['sourceId', 'field.leavesFrom'],
  ['statement', 'principles.statementField'],
  ['status', 'blocks.status'],
  ['successorId', 'field.successor'],
  ['targetId', 'field.arrivesAt'],
  ['technology', 'field.technology'],
  ['text', 'hosted.field.text'],
  ['title', 'field.name'],
  ['tone', 'observation.toneField'],
  ['type', 'org.kind'],
  ['unitTypeId', 'operating.unitType'],
  ['until', 'operating.lineUntil'],
  ['validFrom', 'field.validFrom'],
  ['validUntil', 'field.validUntil'],
  ['vendor', 'field.vendor'],
  ['where', 'observation.whereField'],
])

export const hasWord = (field: string): boolean => FIELDS.has(field)

/** Names a field, or one part of it: "ratings/risk". */
export function fieldWord(field: string, s: Translate): string {
  const whole = FIELDS.get(field)
  if (whole !== undefined) return s(whole)
  const [name = '', ...part] = field.split('/')
  const key = FIELDS.get(name)
  return [key === undefined ? s('hosted.field.other') : s(key), ...part].join(' · ')
}

/** Values that are codes in the records, by field and code. */
const CODES: ReadonlyMap<string, string> = new Map([
  ['certainty assumed', 'certainty.assumed'],
  ['certainty confirmed', 'certainty.confirmed'],
  ['lifecycle live', 'lifecycle.live'],
  ['lifecycle planned', 'lifecycle.planned'],
  ['lifecycle retired', 'lifecycle.retired'],
  ['lifecycle retiring', 'lifecycle.retiring'],
  ['platformArchetype network', 'platformArchetype.network'],
  ['platformArchetype place', 'platformArchetype.place'],
  ['platformArchetype service', 'platformArchetype.service'],
  ['status atRisk', 'aspect.atRisk'],
  ['status managed', 'aspect.managed'],
  ['status none', 'aspect.none'],
  ['status partial', 'aspect.partial'],
])

/** Says a value as a person would; one that names another element needs the model in which that stands. */
export function valueWord(
  value: unknown,
  s: Translate,
  { field = '', model }: { readonly field?: string; readonly model?: Model } = {},
): string {
  if (value === undefined || value === null || value === '') return s('hosted.settle.notSet')
  if (typeof value === 'boolean') return s(value ? 'hosted.settle.yes' : 'hosted.settle.no')
  if (typeof value === 'string') {
    const key = CODES.get(`${field} ${value}`)
    if (key !== undefined) return s(key)
    return (field.endsWith('Id') && model?.elements.get(value)?.name) || value
  }
  if (isPlainRecord(value) && typeof value.status === 'string') {
    const note = typeof value.note === 'string' ? value.note : ''
    return [valueWord(value.status, s, { field: 'status' }), note].filter(Boolean).join(' · ')
  }
  if (typeof value === 'number') return String(value)
  const count = Array.isArray(value) ? value.length : Object.keys(recordOf(value)).length
  return s(count === 1 ? 'hosted.settle.items.one' : 'hosted.settle.items.other', { count })
}
