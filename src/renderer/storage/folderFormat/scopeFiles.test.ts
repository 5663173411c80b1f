import { expect, test } from 'vitest'

import type { StoredDiagram, StoredGeometry } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { RecordListName, Records } from '#renderer/model/kinds/recordLists.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { ModelFields } from '#renderer/model/kinds/workingModel.ts'
import { dataUrlOf } from '#renderer/model/repositories/dataUrl.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { isFormatPath } from './layout.ts'
import { partlyRead } from './partlyRead.ts'
import { scopeFiles } from './scopeFiles.ts'
import { scopeFromFolder } from './scopeFromFolder.ts'

type Full<L extends RecordListName> = Required<
  L extends 'observations' ? Omit<Observation, 'bright' | 'shared'> : Records[L]
>

const day = '2025-03-01'
const ann = { person: 'p-ann' }
const origin = { library: 'ways', entry: 'team', version: '2', language: 'nl' }
const strange = 'Two: lines\n"quoted" and 12'
const body = '\n# Why\n\nSince "x: y".  \n\n'
const window = { from: day, until: '2026-01-01' }
const address = `sha256:${'0a'.repeat(32)}`
const svg = dataUrlOf({ mediaType: 'image/svg+xml', bytes: new Uint8Array([0xef, 0xbb, 0xbf, 60, 0xff]) })
const element = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' } as const
const fullElement: Required<Element> = {
  ...element,
  description: body,
  owner: ann,
  ref: 'sales',
  parentId: 'CRM',
  order: 1.5,
  lane: 'a',
  category: 'Sales',
  vendor: 'Acme',
  technology: 'Java',
  platformArchetype: 'network',
  shared: true,
  outside: false,
  partyId: 'u',
  scopes: ['sales'],
  unitTypeId: 'team',
  extraSlots: [{ role: 'lead', min: 1, max: 2, reportsTo: [{ kind: 'dotted', role: 'boss', ...window }] }],
  reportingLines: [{ role: 'lead', kind: 'solid', to: { scope: '', unit: 'u', role: 'boss' }, ...window }],
  lifecycleDates: { live: day, retiring: day, retired: day },
  successorId: 'CRM',
  isManaged: true,
  aspects: { risk: { status: 'partial', note: 'So', derived: true } },
  ratings: { cost: 3 },
  certainty: 'assumed',
  accentColor: '#123456',
  shapeVariant: 'sharp',
  iconKey: 'lib:harbour',
  iconSize: 'large',
  icon: 'cart',
  capabilities: [
    { id: 'send', text: 'Send', must: true, function: 'f', aspect: { scope: '', id: 'pr-1', number: 2 } },
  ],
  contexts: [{ id: 'home', name: 'Home', description: 'At home', needs: { send: 3 } }],
  sbbs: [{ id: 'x', name: 'X', supplier: 'Acme', sort: 'product', status: 'inUse', elements: ['crm'] }],
}
const relation: Required<Relation> = {
  id: 'r',
  type: 'flow',
  sourceId: 'crm',
  targetId: 'CRM',
  label: 'Orders',
  protocol: 'HTTP',
  technology: 'REST',
  refines: 'q',
  validFrom: day,
  validUntil: day,
  certainty: 'confirmed',
  isBidirectional: true,
  mode: 'service',
  color: '#123456',
  lineStyle: 'dashed',
  routing: 'curved',
  sourceArrowhead: 'arrow',
  targetArrowhead: 'none',
}

const geometry: Required<Omit<StoredGeometry, 'needsLayout'>> = {
  nodes: [{ id: 'crm', x: 1, y: 2, width: 3, height: 4 }],
  canvas: { width: 900, height: 600 },
  zones: { actors: { size: 200 } },
  groups: [{ id: 'g', x: 1, y: 2, width: 3, height: 4 }],
  cells: [{ id: 'crm', col: 1, row: 2, span: 3 }],
  items: [{ id: 'i', x: 1, y: 2, width: 3, height: 4 }],
  routes: [{ relationId: 'r', waypoints: [{ x: 1, y: 2 }], labelPosition: { x: 3, y: 4 } }],
}
const board: Required<Omit<StoredDiagram, 'drawing'>> = {
  id: 'sales',
  kind: 'layer7',
  name: 'Sales',
  author: 'Ann',
  client: 'Acme',
  documentDate: day,
  showTitleBlock: false,
  aspectConfig: [{ key: 'risk', label: 'Risk', code: 'R' }],
  showAspects: true,
  autoRoute: true,
  applicationElementId: 'crm',
  asOf: day,
  showDeployment: true,
  colourBy: 'risk',
  journeyId: 's',
  lanes: ['a'],
  areas: ['f'],
  showActors: true,
  areaSpans: { f: 2 },
  columns: 3,
  paper: 'A3',
  labels: ['f'],
  poster: {
    tile: 'm',
    bandRows: 2,
    foot: 'Us',
    items: [{ id: 'i', kind: 'picture', text: 'Hi', image: address, alt: 'Us' }],
  },
  elementId: 'crm',
  c4Level: 'context',
  members: [{ id: 'crm', zone: 'landscape', group: 'g' }],
  groups: [{ id: 'g', name: 'Group', color: '#123456' }],
  lines: [{ relationId: 'r', source: 'auto', pinned: true, sourceSide: 'left', targetSide: 'top' }],
  geometry,
}
const drawing: StoredDiagram = {
  id: 'c#1',
  kind: 'drawing',
  name: 'Sketch',
  elementId: 'crm',
  members: [],
  drawing: {
    xml: '<mxfile>\r\n</mxfile>',
    picture: address,
    links: [{ shapeId: 's', elementId: 'crm', area: { x: 1, y: 2, width: 3, height: 4 } }],
  },
}

/** One record of each kind with every field that it can have; a new field does not compile until it stands here. */
const lists: {
  readonly [L in Exclude<RecordListName, 'elements' | 'relations' | 'diagrams'>]: readonly Full<L>[]
} = {
  decisions: [
    {
      id: 'adr-crm-7',
      number: 7,
      title: 'Use events',
      status: 'accepted',
      date: day,
      body,
      subjectId: 'crm',
      supersedes: ['adr-1'],
      supersededBy: 'adr-9',
      reason: strange,
      proposedBy: ann,
      proposedAs: 'Ann',
      signers: [
        { name: ann, role: 'Lead', verdict: 'approved', signedAt: day, signedAs: 'Ann' },
        { name: 'Board of 12' },
      ],
      chooses: { evaluation: '-~mail', option: 'a' },
    },
  ],
  transitions: [
    {
      id: 'tr-1',
      number: 1,
      title: 'Move',
      status: 'running',
      from: day,
      to: day,
      owner: 'Team 7',
      initiative: true,
      doneOn: day,
      elements: [{ elementId: 'crm', role: 'retires' }],
      decisions: ['adr-1'],
      milestones: [
        { date: day, name: 'Half' },
        { date: '', name: '' },
      ],
      moves: [
        { unitId: 'a', parentId: 'b', on: day },
        { unitId: 'b', on: day },
      ],
      body,
    },
  ],
  observations: [
    {
      id: 'ob-1',
      number: 1,
      title: 'Slow',
      date: day,
      where: strange,
      about: ['crm'],
      by: ann,
      impact: 'critical',
      tone: 'problem',
      recordedBy: { name: 'Ann', account: 'a', person: 'p-ann', via: 'agent' },
      seen: 3,
      archived: true,
      noted: true,
      body,
      history: [{ date: day, kind: 'movedIn', id: 'ob-2', scope: '', seen: 2, number: 5, note: strange }],
    },
  ],
  causes: [
    {
      id: 'ca-1',
      number: 1,
      title: 'Queue',
      state: 'verified',
      root: true,
      body,
      explains: [
        { id: 'ob-1', strength: 'strong' },
        { id: 'ca-2', scope: 'sales', strength: 'weak' },
      ],
      history: [{ date: day, kind: 'absorbed', id: 'ca-3', scope: 'sales' }],
    },
  ],
  solutions: [
    {
      id: 'so-1',
      number: 1,
      title: 'Split',
      state: 'dropped',
      addresses: [{ id: 'ca-1', strength: 'normal' }],
      benefit: 'large',
      cost: 'small',
      validatedWith: ['Ann', '12'],
      attempts: [{ when: '2020', what: 'This', why: 'That' }],
      noneKnown: true,
      whyNow: strange,
      waived: 'Known',
      droppedFrom: 'testing',
      dropNote: 'No',
      decision: 'adr-1',
      plan: 'tr-1',
      body,
      history: [{ date: day, kind: 'moved', to: 'shaped', id: 'adr-1', note: 'So' }],
    },
  ],
  experiments: [
    {
      id: 'ex-1',
      number: 1,
      title: 'Try',
      tests: ['so-1', 'so-2'],
      strength: { 'so-2': 'weak' },
      hypothesis: strange,
      measure: 'Minutes',
      where: 'Sales',
      by: 'Ann',
      from: day,
      to: day,
      result: 'Yes',
      outcome: 'confirmed',
      body,
    },
  ],
  unitTypes: [
    {
      id: 'team',
      name: 'Team',
      purpose: 'Builds',
      top: true,
      within: ['tribe'],
      spans: true,
      slots: [{ role: 'lead', min: 1, max: 2, reportsTo: [{ kind: 'dotted', role: 'boss', ...window }] }],
      limit: 3,
      order: 1.5,
      ...window,
      successors: ['squad'],
      basedOn: { ...origin, name: 'Crew', placed: { top: true, within: ['a'] } },
      alsoBasedOn: [origin],
    },
  ],
  roles: [
    {
      id: 'lead',
      name: 'Lead',
      short: 'L',
      purpose: 'Leads',
      description: body,
      manages: true,
      duties: [
        { responsibility: 'pay', raci: 'A', alsoResponsible: true, certainty: 'assumed', source: 'sheet' },
      ],
      reportsTo: [{ kind: 'solid', role: 'boss', within: true, ...window }],
      order: 1,
      ...window,
      successors: ['coach'],
      basedOn: { ...origin, name: 'Head' },
      alsoBasedOn: [origin],
    },
  ],
  responsibilities: [
    {
      id: 'pay',
      name: 'Pay',
      description: 'Bills',
      group: 'Money',
      order: 2,
      basedOn: { ...origin, name: 'P' },
    },
  ],
  operatingRules: [{ id: 'domainOwner', role: 'lead' }],
  assignments: [
    {
      id: 'as-1',
      unitId: 'u',
      roleId: 'lead',
      person: ann,
      share: 0.5,
      ...window,
      acting: true,
      reportsTo: [{ kind: 'solid', to: { scope: '', unit: 'u', role: 'boss', person: 'p-bob' }, ...window }],
      endedByLeaving: { until: day },
    },
  ],
  checkMarks: [{ check: 'check.owner', key: 'crm', on: day, reason: 'So it is' }],
  comments: [
    {
      id: 'co-1',
      about: { kind: 'element', id: 'c/r#m' },
      by: ann,
      at: '2025-03-01T10:00:00Z',
      body: '',
      replyTo: 'co-0',
      edited: '2025-03-01T11:00:00Z',
      removed: { at: '2025-03-01T12:00:00Z', by: ann },
      via: 'agent',
      from: { kind: 'element', id: 'crm', scope: 'sales' },
    },
  ],
  principles: [
    {
      id: 'pr-1',
      number: 1,
      title: 'Own it',
      statement: body,
      rationale: strange,
      implications: body,
      keywords: ['a, b', 'c'],
      aspects: [{ id: 'x', number: 2, text: '12', nature: 'behaviour', signal: 'Seen', steering: 'Lead' }],
      lastAspect: 4,
      groups: ['ways'],
      regime: 'fixed',
      status: 'accepted',
      question: 'Who?',
      acceptedOn: day,
      relations: [{ kind: 'refines', to: { scope: '', id: 'pr-2' } }],
      sharpened: [{ on: day, note: strange }],
      mergedInto: 'pr-3',
    },
  ],
  citations: [
    {
      id: 'ci-1',
      about: { kind: 'decision', id: 'adr-1' },
      principle: { scope: 'sales', id: 'pr-1' },
      aspect: 2,
      stance: 'deviates',
      reason: strange,
      on: day,
    },
  ],
  evaluations: [
    {
      id: 'a.b~mail',
      block: { scope: 'a/b', id: 'mail' },
      contexts: ['home'],
      options: ['x', 'y'],
      coverage: { x: { send: { level: 3, how: 'Well' } } },
      chosen: 'y',
      decidedBy: 'adr-1',
    },
  ],
}

const fields: Required<ModelFields> = {
  name: 'Sales',
  description: 'What we sell',
  defaultAuthor: 'Ann',
  defaultAspectConfig: [{ key: 'risk', label: 'Risk', code: 'R' }],
  aspectScales: [{ key: 'cost', label: 'Cost', min: 0, max: 4, code: 'C' }],
  principleGroups: [{ id: 'ways', name: 'Ways', description: 'Of work' }],
  formatVersion: 4,
  adrLinks: { a: 'b' },
  explicitFields: { crm: { vendor: true } },
}

const scope: Required<Omit<FolderSnapshot, 'unread' | 'unreadRecords' | 'unreadable' | 'updatedAt'>> = {
  path: 'sales',
  model: {
    ...fields,
    elements: [
      { ...element, id: 'CRM', description: 'In the row' },
      { ...element, id: 'c/r#m', description: body },
      fullElement,
    ],
    relations: [relation],
    diagrams: [drawing, board],
    ...lists,
  },
  kind: 'domain',
  unitTypeId: 'team',
  client: 'Acme',
  links: [{ label: 'Site', url: 'https://a.example' }],
  relevantTo: [{ path: 'topics/x', ...window }],
  activeDiagramId: 'sales',
  logoLibrary: [{ key: 'lib:harbour', label: 'Harbour', url: svg }],
  imageLibrary: [{ file: 'a/b.svg', url: svg }],
  drawingPictures: [{ address, url: svg }],
  carried: { id: 'f-1', images: [{ name: 'a/b.svg' }], later: null },
}
const files = scopeFiles(scope)

const onWindows = (each: readonly FolderFile[]) =>
  each.map((file) => {
    if (file.text === undefined || file.path.endsWith('.drawio')) return file
    return { path: file.path, text: `\uFEFF${file.text.replaceAll('\n', '\r\n')}` }
  })

test.each([
  { where: 'its folder', folder: files },
  { where: 'a checkout with Windows line ends', folder: onWindows(files) },
])(
  'a scope comes back from $where with every field of every record, and is written the same',
  ({ folder }) => {
    expect(folder.filter(({ path }) => !isFormatPath(path))).toEqual([])

    const read = scopeFromFolder(folder, 'sales')!
    expect(read).toStrictEqual(scope)
    expect(scopeFiles(read)).toEqual(files)
  },
)

test.each([{ letter: 'x' }, { letter: '売' }])(
  'an id of any length, here of "$letter", makes names that every system takes',
  ({ letter }) => {
    const id = letter.repeat(300)
    const about = { kind: 'element', id }
    const model = {
      ...scope.model,
      // Another id that begins alike has a thread of its own.
      comments: ['', '2'].map((end) => ({
        ...lists.comments[0]!,
        id: `c${end}`,
        about: { ...about, id: `${id}${end}` },
      })),
      citations: [{ ...lists.citations[0]!, about }],
      decisions: [{ ...lists.decisions[0]!, subjectId: id }],
      evaluations: [{ ...lists.evaluations[0]!, id: `a.b~${id}`, block: { scope: 'a/b', id } }],
    }
    const folder = scopeFiles({ ...scope, model })
    const names = folder.flatMap(({ path }) => path.split('/'))
    expect(names.filter((name) => Buffer.byteLength(name) > 220)).toEqual([])
    const read = scopeFromFolder(folder, 'sales')!
    const comments = read.model.comments!.toSorted((first, second) => first.id.length - second.id.length)
    expect({ ...read, model: { ...read.model, comments } }).toEqual({ ...scope, model })
  },
)

test('a new name of an element changes one line', () => {
  const elements = scope.model.elements.map((each) =>
    each.id === 'crm' ? { ...each, name: 'Customers' } : each,
  )
  const linesOf = (each: readonly FolderFile[]) =>
    each.flatMap(({ path, text = '' }) => text.split('\n').map((line) => `${path} ${line}`))
  const before = new Set(linesOf(files))
  const changed = linesOf(scopeFiles({ ...scope, model: { ...scope.model, elements } }))

  expect(changed.filter((line) => !before.has(line))).toEqual(['model.json       "name": "Customers",'])
  expect(changed).toHaveLength(linesOf(files).length)
})

/** What a save leaves of a folder: what was read is written anew, and what was not stays as it is. */
function saved(folder: readonly FolderFile[]): ReadonlyMap<string, string | undefined> {
  const read = scopeFromFolder(folder, 'sales')!
  const left = folder.filter(({ path }) => read.unread?.includes(path))
  return new Map([...scopeFiles(read), ...left].map(({ path, text }) => [path, text]))
}

const texts = files.flatMap(({ path, text }) => (text === undefined ? [] : [{ path, text }]))

test.each(texts.filter(({ path }) => path !== 'scope.json'))(
  'a merge left open in $path loses neither that file nor another',
  ({ path, text }) => {
    const halfMerged = `<<<<<<< HEAD\n${text}`
    const after = saved(files.map((file) => (file.path === path ? { path, text: halfMerged } : file)))

    expect(after.get(path)).toBe(halfMerged)
    expect([...after.keys()].toSorted()).toEqual(files.map((file) => file.path))
  },
)

interface Place {
  readonly at: readonly string[]
  readonly held: unknown
}

function placesIn(value: unknown, at: readonly string[] = []): Place[] {
  const below = typeof value === 'object' && value !== null ? Object.entries(value) : []
  return below.flatMap(([key, held]) => [{ at: [...at, key], held }, ...placesIn(held, [...at, key])])
}

const formOf = ({ at, held }: Place) =>
  `${at.map((key) => (/^\d+$/.test(key) ? '*' : key)).join('.')} ${typeof held}`

function withValue(content: unknown, [key = '', ...deeper]: readonly string[], value: unknown): unknown {
  const held = content as { readonly [key: string]: unknown }
  const next = deeper.length > 0 ? withValue(held[key], deeper, value) : value
  return Array.isArray(content) ? content.with(Number(key), next) : { ...held, [key]: next }
}

test.each(texts.filter(({ path }) => path.endsWith('.json')))(
  'no field of $path takes a value of another type, and a file with one is copied before it is written over',
  ({ path, text }) => {
    const forms = new Set(placesIn(scope.model).map(formOf))
    const isOpen = ({ at: [field = ''] }: Place) =>
      ['adrLinks', 'explicitFields', 'formatVersion'].includes(field)
    const wrong = placesIn(JSON.parse(text)).filter(({ at, held }) => {
      const said = withValue(JSON.parse(text), at, typeof held === 'number' ? 'x' : 7)
      const file = { path, text: stableJson(said) }
      const read = scopeFromFolder([...files.filter((each) => each.path !== path), file], 'sales')
      if (!read || read.unread?.includes(path)) return false

      const isTaken = placesIn(read.model).some((place) => !isOpen(place) && !forms.has(formOf(place)))
      const again = scopeFiles(read).find((each) => each.path === path)
      return isTaken || (again?.text !== file.text && partlyRead([file], read, read).length === 0)
    })
    expect(wrong.map(({ at }) => at.join('.'))).toEqual([])
  },
)
