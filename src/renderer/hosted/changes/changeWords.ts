import { STATUS_LABEL } from '#renderer/model/decisions/decisionStatus.ts'
import { isPicked } from '#renderer/model/kinds/personReference.ts'
import { type Model, recordsIn } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import { PLAN_STATUS_LABEL } from '#renderer/model/plans/planStatus.ts'
import { PRINCIPLE_STATUS_WORD, REGIME_WORD } from '#renderer/records/principles/principleWords.ts'
import { IMPACT_LABEL, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { Translate } from '#shared/words/interpolate.ts'

const FIELDS: ReadonlyMap<string, string> = new Map([
  ['accentColor', 'field.accentColour'],
  ['acceptedOn', 'diagramSettings.date'],
  ['addresses', 'solution.addresses'],
  ['aspectConfig', 'hosted.field.aspects'],
  ['aspects', 'hosted.field.aspects'],
  ['author', 'settings.defaultAuthor'],
  ['benefit', 'solution.benefitField'],
  ['body', 'hosted.field.text'],
  ['by', 'history.who'],
  ['category', 'field.category'],
  ['certainty', 'field.certainty'],
  ['client', 'group.client'],
  ['color', 'field.colour'],
  ['cost', 'solution.costField'],
  ['date', 'diagramSettings.date'],
  ['description', 'field.description'],
  ['doneOn', 'diagramSettings.date'],
  ['duties', 'operating.duties'],
  ['explains', 'observation.explains'],
  ['extraSlots', 'operating.filterRoles'],
  ['from', 'operating.lineFrom'],
  ['groups', 'principles.groupsField'],
  ['hypothesis', 'solution.hypothesis'],
  ['icon', 'field.icon'],
  ['iconKey', 'field.icon'],
  ['iconSize', 'field.iconSize'],
  ['impact', 'observation.impactField'],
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
  ['mergedInto', 'adr.successor'],
  ['milestones', 'roadmap.milestones'],
  ['name', 'field.name'],
  ['order', 'sheet.place'],
  ['outside', 'field.outside'],
  ['owner', 'field.owner'],
  ['parentId', 'field.partOf'],
  ['partyId', 'field.maintainedBy'],
  ['platformArchetype', 'field.platformArchetype'],
  ['proposedAs', 'adr.proposedBy'],
  ['proposedBy', 'adr.proposedBy'],
  ['protocol', 'field.protocol'],
  ['purpose', 'doc.purpose'],
  ['question', 'principles.questionField'],
  ['ratings', 'hosted.field.ratings'],
  ['rationale', 'principles.rationale'],
  ['reason', 'check.mark.reason'],
  ['regime', 'principles.regimeFilter'],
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
  ['subjectId', 'adr.aboutField'],
  ['successorId', 'field.successor'],
  ['supersededBy', 'adr.successor'],
  ['targetId', 'field.arrivesAt'],
  ['technology', 'field.technology'],
  ['text', 'hosted.field.text'],
  ['title', 'field.name'],
  ['to', 'roadmap.planTo'],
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
  ...coded('impact', IMPACT_LABEL),
  ...coded('regime', REGIME_WORD),
  // A status that several kinds of record have is called the same in all of them.
  ...coded('status', { ...STATUS_LABEL, ...PLAN_STATUS_LABEL, ...PRINCIPLE_STATUS_WORD }),
  ...coded('tone', TONE_WORD),
])

/** What a value may name: records of the model in which it stands, and people. */
export interface Named {
  readonly model?: Model
  readonly names?: Pick<PersonNames, 'text'>
}

/** Says a value as a person would. */
export function valueWord(
  value: unknown,
  s: Translate,
  { field = '', model, names }: Named & { readonly field?: string } = {},
): string {
  if (value === undefined || value === null || value === '') return s('hosted.settle.notSet')
  if (typeof value === 'boolean') return s(value ? 'hosted.settle.yes' : 'hosted.settle.no')
  if (typeof value === 'string') {
    const key = CODES.get(`${field} ${value}`)
    if (key !== undefined) return s(key)
    return (model && nameIn(model, field, value)) || value
  }
  if (names && isPicked(value)) return names.text(value)
  if (isPlainRecord(value) && typeof value.status === 'string') {
    const note = typeof value.note === 'string' ? value.note : ''
    return [valueWord(value.status, s, { field: 'status' }), note].filter(Boolean).join(' · ')
  }
  if (typeof value === 'number') return String(value)
  const count = Array.isArray(value) ? value.length : Object.keys(recordOf(value)).length
  return s(count === 1 ? 'hosted.settle.items.one' : 'hosted.settle.items.other', { count })
}

function nameIn(model: Model, field: string, id: string): string | undefined {
  if (field === 'mergedInto') return recordsIn(model, 'principles').by.get(id)?.title
  if (field === 'supersededBy') return recordsIn(model, 'decisions').by.get(id)?.title
  return field.endsWith('Id') ? model.elements.get(id)?.name : undefined
}

function coded(field: string, words: Readonly<Record<string, string>>) {
  return Object.entries(words).map(([code, key]) => [`${field} ${code}`, key] as const)
}
