import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'
import type {
  BoardGroup,
  Member,
  NodeGeometry,
  RouteGeometry,
  StoredDiagram,
} from '#renderer/model/kinds/diagram.ts'
import type { AspectStatus, Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/* Two boards of an invented water company: its applications around metering, and the inside of one of them. */

const ASPECTS = [
  { key: 'security', label: 'Security', code: 'Se' },
  { key: 'continuity', label: 'Continuity', code: 'Co' },
  { key: 'support', label: 'Support', code: 'Su' },
]

/** One letter an aspect: managed, partial, at risk, none or unset. */
const STATUS: Readonly<Record<string, AspectStatus | undefined>> = {
  m: 'managed',
  p: 'partial',
  r: 'atRisk',
  n: 'none',
}

interface Card extends Partial<Element> {
  readonly name: string
  readonly at: readonly [x: number, y: number, width?: number, height?: number]
  readonly zone?: Zone
  readonly group?: string
  readonly statuses?: string
}

type Line = readonly [
  source: string,
  target: string,
  label?: string | undefined,
  rest?: Partial<Relation> & { bends?: Point[] },
]

const keyOf = (name: string) => name.toLowerCase().replaceAll(' ', '-')

function aspectsOf(statuses = ''): Element['aspects'] {
  const known = ASPECTS.flatMap(({ key }, at) => {
    const status = STATUS[statuses[at] ?? '']
    return status ? [[key, { status }] as const] : []
  })
  return Object.fromEntries(known)
}

function modelOf(
  board: Omit<StoredDiagram, 'geometry' | 'members'>,
  cards: readonly Card[],
  lines: readonly Line[],
  groups: readonly (BoardGroup & { readonly box: readonly [number, number, number, number] })[] = [],
): StoredModel {
  const elements = cards.map(({ at: _at, zone: _zone, group: _group, statuses, ...card }): Element => ({
    id: keyOf(card.name),
    kind: 'application',
    lifecycle: 'live',
    aspects: aspectsOf(statuses) ?? {},
    ...card,
  }))
  const nodes = cards.map(({ name, at: [x, y, width, height] }): NodeGeometry => ({
    id: keyOf(name),
    x,
    y,
    ...(width !== undefined && { width }),
    ...(height !== undefined && { height }),
  }))
  const members = cards.map(({ name, zone, group }): Member => ({
    id: keyOf(name),
    ...(zone && { zone }),
    ...(group && { group }),
  }))
  const relations = lines.map(([source, target, label, { bends: _, ...rest } = {}], at): Relation => ({
    id: `c#${at}`,
    type: 'flow',
    sourceId: keyOf(source),
    targetId: keyOf(target),
    ...(label && { label }),
    ...rest,
  }))
  const routes = lines.flatMap(([, , , rest], at): RouteGeometry[] =>
    rest?.bends ? [{ relationId: `c#${at}`, waypoints: rest.bends }] : [],
  )
  const diagram: StoredDiagram = {
    ...board,
    members,
    groups: groups.map(({ box: _, ...group }) => group),
    lines: routes.map(({ relationId }) => ({ relationId, source: 'auto' })),
    geometry: {
      zones: {
        actors: { size: 110 },
        management: { size: 110 },
        inputChannels: { size: 200 },
        externalSystems: { size: 220 },
      },
      nodes,
      routes,
      groups: groups.map(({ id, box: [x, y, width, height] }) => ({ id, x, y, width, height })),
    },
  }
  return { name: 'Metering', elements, relations, diagrams: [diagram] }
}

const person = (name: string, x: number): Card => ({ name, kind: 'actor', zone: 'actors', at: [x, 32] })
const channel = (name: string, y: number): Card => ({ name, zone: 'inputChannels', at: [20, y] })
const outside = (name: string, vendor: string, y: number): Card => ({
  name,
  vendor,
  outside: true,
  zone: 'externalSystems',
  at: [1480, y, 180, 84],
})
const tool = (name: string, x: number): Card => ({ name, zone: 'management', at: [x, 958] })

export const landscape = modelOf(
  { id: 'metering', kind: 'layer7', name: 'Metering today', aspectConfig: ASPECTS },
  [
    { name: 'Customer portal', group: 'contact', at: [244, 166], statuses: 'mmp' },
    { name: 'Contact desk', group: 'contact', at: [586, 166], statuses: 'mpm' },
    { name: 'Letter press', group: 'contact', at: [244, 356], statuses: 'prn', lifecycle: 'retiring' },
    { name: 'Complaints log', group: 'contact', at: [586, 356], statuses: 'mm' },
    { name: 'Reading collector', group: 'metering', at: [874, 166], statuses: 'mmm' },
    { name: 'Meter register', group: 'metering', at: [1216, 166], statuses: 'mpr' },
    { name: 'Consumption store', group: 'metering', at: [874, 356], lifecycle: 'planned' },
    { name: 'Leak watch', group: 'metering', at: [1216, 356], statuses: 'mpm' },
    { name: 'Tariff rules', group: 'billing', at: [244, 574], statuses: 'mmp' },
    { name: 'Billing', group: 'billing', at: [586, 574], statuses: 'mmr' },
    { name: 'Payment matching', group: 'billing', at: [244, 764], statuses: 'mpp' },
    { name: 'Customer ledger', group: 'billing', at: [586, 764], statuses: 'mmm' },
    { name: 'Work planner', group: 'field', at: [874, 574], statuses: 'pmm' },
    { name: 'Crew app', group: 'field', at: [1216, 574], statuses: 'mmp' },
    { name: 'Spare stock', group: 'field', at: [874, 764], statuses: 'npm', lifecycle: 'retiring' },
    { name: 'Site and pipe records', group: 'field', at: [1216, 764], statuses: 'ppm' },
    person('Household', 269),
    person('Business customer', 440),
    person('Contact agent', 611),
    person('Leak analyst', 899),
    person('Meter fitter', 1241),
    channel('Website', 203),
    channel('Phone line', 300),
    channel('Letters and forms', 393),
    channel('Meter radio', 611),
    outside('Land register', 'Ministry of housing', 189),
    outside('Weather service', 'Open data', 379),
    outside('Municipal tax office', 'Eleven councils', 597),
    outside('Clearing bank', 'Payment files', 787),
    tool('Sign-in', 244),
    tool('Message exchange', 450),
    tool('Night jobs', 656),
    tool('Monitoring', 862),
    tool('Document archive', 1068),
    tool('Backup', 1274),
  ],
  [
    ['Customer portal', 'Contact desk', 'requests'],
    ['Household', 'Website', undefined, { bends: [{ x: 100, y: 60 }] }],
    ['Contact agent', 'Contact desk'],
    ['Meter fitter', 'Meter register', 'meter swaps'],
    ['Website', 'Customer portal'],
    ['Contact desk', 'Complaints log', 'complaints'],
    ['Reading collector', 'Meter register', 'readings'],
    ['Reading collector', 'Consumption store', 'hourly values'],
    ['Meter register', 'Leak watch', 'meter places'],
    ['Meter register', 'Land register'],
    [
      'Meter register',
      'Billing',
      'readings to bill',
      {
        bends: [
          { x: 1145, y: 245 },
          { x: 1145, y: 523 },
          { x: 830, y: 523 },
          { x: 830, y: 639 },
        ],
      },
    ],
    [
      'Leak watch',
      'Work planner',
      'leak visits',
      {
        bends: [
          { x: 1316, y: 537 },
          { x: 974, y: 537 },
        ],
      },
    ],
    [
      'Billing',
      'Letter press',
      'invoices',
      {
        bends: [
          { x: 686, y: 530 },
          { x: 515, y: 530 },
          { x: 515, y: 421 },
        ],
      },
    ],
    ['Tariff rules', 'Billing', 'prices'],
    ['Billing', 'Customer ledger', 'open items'],
    ['Payment matching', 'Customer ledger', 'payments'],
    ['Work planner', 'Crew app', 'jobs'],
    ['Work planner', 'Spare stock', 'reservations'],
    ['Crew app', 'Site and pipe records', 'as built'],
    ['Weather service', 'Leak watch', 'frost'],
  ],
  [
    { id: 'contact', name: 'Customer contact', color: '#0090a8', box: [220, 130, 590, 372] },
    { id: 'metering', name: 'Metering', color: '#7b62b8', box: [850, 130, 590, 372] },
    { id: 'billing', name: 'Billing and payment', color: '#a67e44', box: [220, 538, 590, 372] },
    { id: 'field', name: 'Field work', color: '#797202', box: [850, 538, 590, 372] },
  ],
)

const inside = (
  name: string,
  technology: string,
  category: string,
  description: string,
  [x, y]: readonly [number, number],
  rest: Partial<Element> = {},
): Card => ({
  name,
  technology,
  category,
  description,
  kind: 'component',
  parentId: 'meter-register',
  at: [x, y, 220, 120],
  ...rest,
})

export const containers = modelOf(
  {
    id: 'inside',
    kind: 'container',
    name: 'Meter register',
    applicationElementId: 'meter-register',
    showAspects: false,
  },
  [
    { name: 'Meter register', at: [330, 30, 940, 756] },
    { name: 'Meter fitter', kind: 'actor', at: [40, 82, 170, 100] },
    { name: 'Crew app', description: 'Jobs on site', at: [30, 200, 190, 100] },
    { name: 'Metering clerk', kind: 'actor', at: [1390, 124, 170, 100] },
    { name: 'Reading collector', description: 'Radio and photos', at: [30, 384, 190, 100] },
    { name: 'Land register', outside: true, at: [30, 500, 190, 100] },
    { name: 'Billing', description: 'Readings into bills', at: [1380, 384, 190, 100] },
    { name: 'Message exchange', kind: 'platform', at: [1380, 500, 190, 100] },
    inside(
      'Fitting screens',
      'web pages',
      'Screens',
      'Swap a meter in four steps, also without a signal',
      [360, 114],
    ),
    inside('Register screens', 'web pages', 'Screens', 'Find, correct and merge meter places', [1020, 114]),
    inside('Import jobs', 'night jobs', 'Services', 'Addresses and stock lists, every night', [360, 374]),
    inside(
      'Register service',
      'HTTP service',
      'Services',
      'Gives out meter numbers and guards the rules',
      [690, 374],
    ),
    inside('Change feed', 'events', 'Services', 'Tells others what changed, in order', [1020, 374]),
    inside('Photo store', 'files', 'Data', 'One photo for each fitting', [360, 634], {
      shapeVariant: 'store',
    }),
    inside(
      'Meter store',
      'relational store',
      'Data',
      'Meters, places and every change since 2009',
      [690, 634],
      {
        shapeVariant: 'store',
      },
    ),
  ],
  [
    [
      'Meter fitter',
      'Fitting screens',
      'swaps meters',
      {
        bends: [
          { x: 285, y: 132 },
          { x: 285, y: 166 },
        ],
      },
    ],
    [
      'Crew app',
      'Fitting screens',
      'opens',
      {
        bends: [
          { x: 290, y: 250 },
          { x: 290, y: 182 },
        ],
      },
    ],
    ['Metering clerk', 'Register screens', 'corrects'],
    [
      'Fitting screens',
      'Register service',
      'reports a swap',
      {
        protocol: 'HTTP',
        bends: [
          { x: 470, y: 304 },
          { x: 792, y: 304 },
        ],
      },
    ],
    [
      'Register screens',
      'Register service',
      'reads and writes',
      {
        protocol: 'HTTP',
        bends: [
          { x: 1130, y: 304 },
          { x: 808, y: 304 },
        ],
      },
    ],
    ['Reading collector', 'Import jobs', 'readings'],
    [
      'Land register',
      'Import jobs',
      'addresses',
      {
        protocol: 'SFTP',
        bends: [
          { x: 290, y: 550 },
          { x: 290, y: 442 },
        ],
      },
    ],
    ['Import jobs', 'Register service', 'loads'],
    ['Register service', 'Change feed', 'changes'],
    ['Change feed', 'Billing', 'meter events'],
    [
      'Change feed',
      'Message exchange',
      undefined,
      {
        bends: [
          { x: 1310, y: 442 },
          { x: 1310, y: 550 },
        ],
      },
    ],
    [
      'Register service',
      'Photo store',
      'keeps',
      {
        bends: [
          { x: 784, y: 564 },
          { x: 470, y: 564 },
        ],
      },
    ],
    ['Register service', 'Meter store', 'reads and writes', { protocol: 'SQL' }],
  ],
)

/** A board of many cards in rows, with lines between neighbours, to see that it stays quick. */
export function crowded(count: number): StoredModel {
  const perRow = Math.ceil(Math.sqrt(count * 1.4))
  const cards = Array.from({ length: count }, (_, at): Card => ({
    name: `Application ${at}`,
    statuses: 'mpr',
    at: [(at % perRow) * 300, Math.floor(at / perRow) * 220],
  }))
  const lines = Array.from({ length: Math.round(count * 1.2) }, (_, at): Line => {
    const from = at % count
    const to = (from + (at % 2 === 0 ? 1 : perRow)) % count
    return [`Application ${from}`, `Application ${to}`, 'sends']
  })
  return modelOf({ id: 'crowded', kind: 'layer7', name: 'Crowded', aspectConfig: ASPECTS }, cards, lines)
}
