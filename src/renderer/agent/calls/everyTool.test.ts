import { expect, test } from 'vitest'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { TOOL_NAMES, type ToolName } from '#shared/agentTools/toolNames.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'
import { connectAgent } from '#test/drivers/agentDriver.ts'

import type { RendererOperations } from '../session/rendererOperations.ts'
import { jsonIn } from './jsonAnswer.ts'

/** Arguments of a call; some are about the record that the call before it made. */
type Asked = { readonly [Name in ToolName]?: object | ((made: JsonRecord) => object) }

const aboutDecision = { kind: 'decision', id: 'adr-metering-19' }
const waterFirst = { scope: '', id: 'pr-3' }
const exchange = { scope: 'corporate-services/shared-platforms', id: 'vw-exchange-of-messages' }
const decided = { $ref: 'steps[0].proposed.id' }
const USE = 'vw-reading-collector.use-reports'
const PNG = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNkYAAAAAYAAjCB0C8AAAAASUVORK5CYII='

/** What a team asks of its own scope. */
const inMetering: Asked = {
  'app.current': {},
  'scopes.list': {},
  'views.list': { kind: 'sheet' },
  'project.current': {},
  'rules.read': { about: 'batch' },
  'elements.list': { kind: 'application' },
  'element.describe': { id: 'vw-meter-register' },
  'connections.list': { elementId: 'vw-meter-register' },
  'diagrams.list': {},
  'observations.list': { below: true },
  'observation.read': { id: 'ob-metering-36' },
  'causes.list': { root: true },
  'cause.read': { id: 'ca-metering-8' },
  'merge.plan': { kind: 'observation', into: 'ob-metering-40', absorb: [{ id: 'ob-metering-41' }] },
  'decisions.list': {},
  'decision.read': { id: 'adr-metering-19' },
  'principles.list': {},
  'principle.read': { id: 'pr-1', scope: '' },
  'principles.suggest': { text: 'a register that copies meters' },
  'topics.list': {},
  'blocks.list': {},
  'evaluation.add': { block: 'vw-exchange-of-messages' },
  'references.list': { query: 'meter' },
  'register.list': { query: 'meter' },
  'technology.list': {},
  'checks.list': {},
  'people.list': { state: 'active' },
  'person.add': { name: 'Ottilie Brand' },
  'person.leave': { id: 'p-samir' },
  'person.takeBackLeaving': { id: 'p-vera' },
  'scope.create': { parent: 'customers', name: 'Debt help' },
  'scope.update': { path: 'customers/payment-plans', description: 'Waits.' },
  'scope.move': { path: 'customers/payment-plans', parent: '' },
  'scope.remove': { path: 'topics/dry-summers', removeContents: true, personSaid: 'Yes, remove it' },
  'move.plan': { id: 'ob-metering-42', to: 'customers' },
  'solutions.list': {},
  'solution.read': { id: 'so-metering-9' },
  'experiments.list': {},
  'experiment.read': { id: 'ex-metering-4' },
  'comments.list': { about: aboutDecision },
  'comment.add': { about: aboutDecision, body: 'Who trains the third?' },
  'comment.update': { id: 'cm-2', body: 'Again' },
  'comment.remove': { id: 'cm-2' },
  'plans.list': {},
  'plan.read': { id: 'tr-metering-7' },
  'roadmap.check': {},
  'activity.list': {},
  'changes.list': { about: aboutDecision },
  'images.list': {},
  'project.export': { format: 'markdown' },
  search: { query: 'meter' },
  'element.add': { name: 'Meter passport', partyId: 'vw-metering-team' },
  'element.update': { id: 'vw-photo-reader', vendor: 'Other' },
  'element.remove': { id: 'vw-place-finder' },
  connect: { sourceId: 'vw-use-reports', targetId: 'vw-meter-register', label: 'asks' },
  'connection.update': { id: 'vw-meter-register.billing', label: 'bills' },
  'connections.update': { items: [{ id: 'vw-meter-register.billing', protocol: 'Events' }] },
  'interface.accept': { id: 'vw-metering-clerk.register-screens' },
  'connection.remove': { id: 'vw-meter-register.leak-watch' },
  'connections.remove': { ids: ['vw-meter-bench.meter-register'] },
  'relation.add': { type: 'supports', sourceId: 'vw-odd-readings', targetId: 'vw-collect-readings' },
  'technology.use': { elementId: 'vw-use-reports', targetIds: ['vw-backup'] },
  'function.claim': { id: 'vw-keep-the-meters' },
  'relation.update': { id: 'vw-photo-reader.collect-readings.supports', certainty: 'assumed' },
  'relation.remove': { id: 'vw-photo-reader.collect-readings.supports' },
  'decision.propose': { title: 'Swap by appointment', principles: [{ ...waterFirst, stance: 'supports' }] },
  'decision.remove': ({ id }) => ({ id }),
  'decision.update': { id: 'adr-metering-19', title: 'Our own store' },
  'citation.add': { about: aboutDecision, principle: waterFirst, stance: 'supports' },
  'principle.uncite': { id: 'ci-5' },
  'decision.transition': { id: 'adr-metering-19', status: 'rejected', reason: 'Too dear' },
  'observation.record': { title: 'Doors stay shut', where: 'Elmsund', by: 'Ann' },
  'observation.update': { id: 'ob-metering-36', impact: 'critical' },
  'observation.seen': { id: 'ob-metering-36' },
  'observation.archive': { id: 'ob-metering-36', note: 'Solved' },
  'observation.note': { id: 'ob-metering-42', reason: 'Good to know' },
  'observation.merge': { into: 'ob-metering-40', absorb: [{ id: 'ob-metering-41' }] },
  'observation.move': { id: 'ob-metering-42', to: 'customers' },
  'observation.remove': { id: 'ob-metering-42' },
  'cause.add': { title: 'Nobody is at home', explains: [{ id: 'ob-metering-27' }] },
  'cause.remove': ({ id }) => ({ id }),
  'cause.update': { id: 'ca-metering-9', title: 'Clerks have no marks' },
  'cause.link': { id: 'ca-metering-9', explains: 'ob-metering-31' },
  'cause.unlink': { id: 'ca-metering-9', explains: 'ob-metering-27' },
  'cause.merge': { into: 'ca-metering-9', absorb: [{ id: 'ca-metering-10' }] },
  'solution.propose': { title: 'Fewer files', addresses: [{ id: 'ca-metering-8' }] },
  'solution.update': { id: 'so-metering-12', cost: 'small' },
  'solution.address': { id: 'so-metering-12', cause: 'ca-metering-8' },
  'solution.unaddress': { id: 'so-metering-12', cause: 'ca-metering-10' },
  'solution.decide': { id: 'so-metering-9' },
  batch: {
    steps: [
      { tool: 'solution.decide', args: { id: 'so-metering-11' } },
      { tool: 'decision.transition', args: { id: decided, status: 'reviewing' } },
      { tool: 'decision.update', args: { id: decided, signers: [{ name: 'Ann', verdict: 'approved' }] } },
      { tool: 'decision.transition', args: { id: decided, status: 'accepted' } },
    ],
  },
  'solution.move': { id: 'so-metering-11', to: 'adopted' },
  'solution.waive': { id: 'so-metering-9', reason: 'Others did it' },
  'solution.drop': { id: 'so-metering-12', note: 'Too dear' },
  'solution.restore': { id: 'so-metering-8' },
  'solution.plan': { id: 'so-metering-11' },
  'solution.remove': { id: 'so-metering-12' },
  'experiment.plan': { tests: ['so-metering-9'], title: 'One street', hypothesis: 'It works' },
  'experiment.update': { id: 'ex-metering-4', measure: 'Swaps' },
  'experiment.conclude': {
    id: 'ex-metering-4',
    outcome: 'confirmed',
    result: 'Half as many',
    to: '2026-06-12',
  },
  'experiment.remove': { id: 'ex-metering-4' },
  'plan.replace': {
    elementId: 'vw-use-reports',
    newName: 'Use pages',
    shadowFrom: '2030-01-01',
    cutover: '2030-06-01',
  },
  'plan.port': ({ planId }) => ({ planId, connectionId: USE, on: '2030-06-01' }),
  'plan.unport': ({ planId }) => ({ planId, connectionId: USE }),
  'plan.update': { id: 'tr-metering-7', to: '2034-12-31' },
  'milestone.add': { planId: 'tr-metering-7', date: '2029-06-01', name: 'Half way' },
  'milestone.update': { planId: 'tr-metering-7', name: 'Test streets', newName: 'Two streets' },
  'milestone.remove': { planId: 'tr-metering-7', name: 'Store live for all' },
  'plan.remove': { id: 'tr-metering-7' },
  'diagram.create': { kind: 'map', name: 'Map' },
  'diagram.update': { id: 'metering-today', asOf: '2030-01-01' },
  'image.upload': { name: 'dot.png', data: PNG, type: 'image/png' },
  undo: {},
  'project.save': {},
  'diagram.inspect': {},
  'diagram.render': {},
  'diagram.tidy': {},
  'diagram.route': {},
  focus: { elementId: 'vw-meter-register' },
  moveBy: { elementIds: ['vw-meter-register'], dx: 10, dy: 0 },
  placeNextTo: { elementId: 'vw-swap-planner', anchorId: 'vw-meter-register' },
  'element.place': { id: 'vw-meter-register', x: 900, y: 400 },
  'element.undraw': { id: 'vw-meter-bench' },
  'element.draw': { id: 'vw-meter-bench' },
  group: { name: 'Old', elementIds: ['vw-meter-bench', 'vw-swap-planner'] },
  ungroup: { name: 'Meters' },
  align: { elementIds: ['vw-meter-register', 'vw-swap-planner'], axis: 'left' },
  distribute: { elementIds: ['vw-meter-register', 'vw-swap-planner', 'vw-meter-bench'], axis: 'horizontal' },
  'app.open': { scope: 'customers', page: 'home' },
  'session.start': { purpose: 'Tidy up' },
  'session.end': {},
}

/** What is kept at the organisation: who works where, by which model, and the principles. */
const inOrganisation: Asked = {
  'unitTypes.list': {},
  'aspectScales.list': {},
  'roles.list': { unitTypeId: 'ut-team' },
  'responsibilities.list': {},
  'assignments.list': { unitId: 'vw-metering-team' },
  'reportingLines.list': { unitId: 'vw-metering-team' },
  'element.rate': { id: 'vw-keep-the-meters', aspect: 'weight', value: 3 },
  'aspectScale.set': { key: 'cost', label: 'Cost' },
  'aspectScale.remove': { key: 'weight' },
  'principle.add': { title: 'Ask first', statement: 'We ask.', aspects: ['Nobody is surprised'] },
  'principle.remove': ({ id }) => ({ id }),
  'principle.update': { id: 'pr-5', status: 'accepted' },
  'principleGroups.set': { groups: [{ id: 'data', name: 'Facts' }] },
  'principle.relate': { id: 'pr-3', kind: 'tension', to: { id: 'pr-6' } },
  'principle.unrelate': { id: 'pr-3', kind: 'tension', to: { id: 'pr-6' } },
  'principle.merge': { into: 'pr-6', from: ['pr-7'] },
  'aspect.add': { principle: 'pr-5', text: 'It starts in a minute', note: 'Asked for' },
  'aspect.update': { principle: 'pr-2', number: 2, text: 'Tests know nobody', note: 'Shorter' },
  'aspect.remove': { principle: 'pr-2', number: 2, note: 'Said elsewhere' },
  'unitType.add': { name: 'Guild', within: ['ut-company'] },
  'unitType.remove': ({ id }) => ({ id }),
  'unitType.update': { id: 'ut-team', limit: 10 },
  'role.add': { name: 'Coach' },
  'role.remove': ({ id }) => ({ id }),
  'role.update': { id: 'r-owner', short: 'OW' },
  'responsibility.add': { name: 'Paint the wells' },
  'responsibility.remove': ({ id }) => ({ id }),
  'responsibility.update': { id: 're-swap', group: 'Field' },
  'operatingRule.set': { kind: 'domainOwner', roleId: 'r-architect' },
  'raci.set': { cells: [{ roleId: 'r-owner', responsibilityId: 're-swap', raci: 'C' }] },
  'assignment.add': { unitId: 'vw-metering-team', roleId: 'r-steward', personId: 'p-lotte' },
  'assignment.update': { id: 'as-ada-owner', share: 50 },
  'assignment.end': { id: 'as-ada-owner' },
  'reportingLine.set': {
    unitId: 'vw-metering-team',
    roleId: 'r-owner',
    to: { unitId: 'vw-revenue', roleId: 'r-lead' },
  },
  'reportingLine.remove': { unitId: 'vw-metering-team', roleId: 'r-owner' },
  'plan.create': { title: 'Stores come closer' },
  'plan.move': ({ id }) => ({
    planId: id,
    unitId: 'vw-stores',
    parentId: 'vw-corporate-division',
    on: '2030-01-01',
  }),
  'posterItem.add': { diagramId: 'what-we-do', kind: 'note', text: 'Agreed' },
  'posterItem.update': ({ id }) => ({ diagramId: 'what-we-do', id, text: 'Agreed in March' }),
  'posterItem.remove': ({ id }) => ({ diagramId: 'what-we-do', id }),
}

/** What the team asks that others build on. */
const inPlatforms: Asked = {
  'platform.report': { platformId: 'vw-database-hosts' },
  'service.report': { serviceId: 'vw-backup' },
  'evaluation.read': { block: 'vw-exchange-of-messages' },
  'evaluation.rate': { block: exchange, option: 'log', capability: 'many', level: 4 },
  'evaluation.propose': { block: 'vw-exchange-of-messages', option: 'log' },
  'block.update': { id: 'vw-exchange-of-messages', sbbs: [{ name: 'Rented', sort: 'service' }] },
}

const ASKED = [
  ['customers/metering', inMetering],
  [ROOT_SCOPE, inOrganisation],
  ['corporate-services/shared-platforms', inPlatforms],
] as const

/** A screen that shows whatever it is asked for. */
const RENDERER: RendererOperations = {
  show: async () => {},
  tidy: async () => {},
  route: async () => {},
  capture: async () => new Uint8Array(),
  sheet: async () => ({ png: new Uint8Array(), width: 800, height: 600, pixelRatio: 1 }),
  focus() {},
  selected: () => undefined,
  drawn: () => undefined,
  colourBy: () => undefined,
}

test('every tool does its work on an organisation, and what it changes in the open scope can be undone', async () => {
  const { scopes, people = [] } = vennmarkWater(ROOT_SCOPE)
  const held = scopes.map(({ path, model, kind, unitTypeId, relevantTo }) => [
    path,
    { ...model, kind, unitTypeId, relevantTo },
  ])
  const tried: string[] = []
  for (const [open, calls] of ASKED) {
    const { answer, person } = await connectAgent({
      scopes: Object.fromEntries(held),
      open,
      people,
      session: {
        renderer: RENDERER,
        addImage: async () => {},
        me: () => 'p-ada',
        makeId: (prefix) => `${prefix}-${crypto.randomUUID()}`,
      },
    })
    let made: JsonRecord = {}
    for (const [tool, args] of Object.entries(calls)) {
      tried.push(tool)
      const [before, steps] = [person.current(), person.history().length]
      const said = await answer(tool, typeof args === 'function' ? args(made) : args)
      expect({ tool, ...said }).toMatchObject({ tool, ok: true })
      made = jsonIn(said) ?? {}

      const [step, ...more] = person.history().slice(steps)
      expect(more).toEqual([])
      if (!step || step.barrier) continue
      person.undo()
      expect({ tool, model: person.current() }).toEqual({ tool, model: before })
      person.redo()
    }
  }
  expect(tried.toSorted()).toEqual(TOOL_NAMES.toSorted())
})
