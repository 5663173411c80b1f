import { expect, test, vi } from 'vitest'

import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { openSession } from '../../../../test/drivers/openSession.ts'
import { PNG } from '../../../../test/drivers/storeContract.ts'
import { observationsToCommands } from '../allCommands/listsToCommands.ts'
import type { Command } from '../commands/command.ts'
import { pictureMarkdown } from '../documents/imagesUsedIn.ts'
import type { Observation } from '../kinds/observation.ts'
import { fromArrays, observationList } from '../kinds/workingModel.ts'
import { imageEntryOf } from '../pictures/pictureEntry.ts'
import { writeRefusals } from '../refusedWrites/refusedWrites.ts'
import { type AnalysisLists, analysisIn, stepFor } from './analysisLists.ts'
import { bringPictures } from './bringPictures.ts'
import { changeScope, ensureScope } from './changeScopes.ts'
import { landAnalysis, type LandsAnalysis } from './landAnalysis.ts'
import { readScope } from './readScopes.ts'
import type { Repositories } from './repositories.ts'
import { watchRepositories } from './watchRepositories.ts'

const seen = (id: string): Observation => ({
  id,
  number: 1,
  title: id,
  date: '2026-01-01',
  impact: 'minor',
  seen: 1,
  body: '',
  history: [],
})

/** Two scopes with an observation each, of which "open" is open. */
async function organisation(more: Partial<LandsAnalysis> = {}) {
  const { scopes, images } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['open', 'other']) {
    await ensureScope(scopes, path, { name: path })
    await changeScope(scopes, path, ({ model }) => observationsToCommands(fromArrays(model), [seen(path)]))
  }
  const session = openSession((await readScope(scopes, 'open'))!.model)
  const save = vi.fn(async () => {})
  const lands: LandsAnalysis = { scope: 'open', scopes, session, save, writable: () => true, ...more }
  const storedIn = async (path: string) =>
    ((await readScope(scopes, path))?.model.observations ?? []).map(({ id }) => id)
  const openly = () => observationList(session.indexed()).map(({ id }) => id)
  return { lands, images, session, save, storedIn, openly }
}

/** As every screen uses the scopes. */
function watched({ scopes }: LandsAnalysis) {
  const refusals = writeRefusals(vi.fn(), vi.fn())
  const others = { images: {}, settings: {}, people: {} }
  return { refusals, scopes: watchRepositories({ ...others, scopes } as Repositories, refusals).scopes }
}

const without = (lists: AnalysisLists): AnalysisLists => ({ ...lists, observations: [] })
const both = ['open', 'other']
const emptied = (read: ReadonlyMap<string, AnalysisLists>) =>
  new Map(Array.from(read, ([path, lists]) => [path, without(lists)]))
/** Each observation tells its title. */
const retold = (read: ReadonlyMap<string, AnalysisLists>) => {
  const tells = (each: Observation) => ({ ...each, body: `About: ${each.title}` })
  return new Map(
    Array.from(read, ([path, lists]) => [path, { ...lists, observations: lists.observations.map(tells) }]),
  )
}

test('the other scopes are written first, then the open one, which cannot undo its part alone', async () => {
  const { lands, session, save, storedIn, openly } = await organisation()
  expect(await landAnalysis(lands, both, emptied)).toEqual({ ok: true, changed: ['other', 'open'] })
  expect([await storedIn('other'), openly()]).toEqual([[], []])
  expect(session.dispatched[0]).toHaveProperty('barrier')
  expect(save).toHaveBeenCalledOnce()
})

test('a half that its store refused is not kept, since another try would land it without the rest', async () => {
  const { lands, storedIn, openly } = await organisation()
  vi.spyOn(lands.scopes, 'apply').mockResolvedValueOnce({ refused: 'shell.scopeReadOnly' })
  const { scopes, refusals } = watched(lands)
  expect(await landAnalysis({ ...lands, scopes }, both, emptied)).toMatchObject({ ok: false })
  expect([refusals.list(), await storedIn('other'), openly()]).toEqual([[], ['other'], ['open']])
})

test('a text that goes to another scope finds its pictures there', async () => {
  const { lands, images } = await organisation()
  const { id } = (await readScope(lands.scopes, 'open'))!
  const entry = await imageEntryOf('depot.png', PNG)
  await images.put(id, entry.name, PNG)
  const pictures = { images, library: () => ({ id, images: [entry], logoLibrary: [] }), take: vi.fn() }
  const body = pictureMarkdown(entry.name, 'The depot')
  const handedOver = (read: ReadonlyMap<string, AnalysisLists>) =>
    new Map([
      ['open', without(read.get('open')!)],
      ['other', { ...read.get('other')!, observations: [{ ...seen('open'), body }] }],
    ])
  expect(await landAnalysis({ ...lands, pictures }, both, handedOver)).toMatchObject({ ok: true })
  const other = (await readScope(lands.scopes, 'other'))!
  expect(other.images).toEqual([entry])
  expect((await images.bytes(other.id, entry.name))?.bytes).toEqual(PNG)
})

test('an application that goes to another scope finds its own logo there', async () => {
  const { lands, images } = await organisation()
  const logos = ['lib:crm', 'lib:other'].map((key) => ({ key, label: key, url: 'data:,' }))
  const pictures = { images, library: () => ({ id: '', images: [], logoLibrary: logos }), take: vi.fn() }
  const other = async () => (await readScope(lands.scopes, 'other'))!
  const going = new Map([['other', { id: 'crm', iconKey: 'lib:crm' }]])
  await bringPictures({ ...lands, pictures }, [await other()], going)
  expect((await other()).logoLibrary).toEqual(logos.slice(0, 1))
})

test('what changes the open scope alone is an ordinary step of it', async () => {
  const { lands, session, save } = await organisation()
  const change = (read: ReadonlyMap<string, AnalysisLists>) => new Map([['open', without(read.get('open')!)]])
  expect(await landAnalysis(lands, both, change)).toEqual({ ok: true, changed: ['open'] })
  expect(session.dispatched[0]).not.toHaveProperty('barrier')
  expect(save).not.toHaveBeenCalled()
})

test.each([
  { why: 'nothing to do', change: () => undefined, answer: { reason: 'unchanged' } },
  {
    why: 'nothing changed',
    change: (read: ReadonlyMap<string, AnalysisLists>) => read,
    answer: { reason: 'unchanged' },
  },
  {
    why: 'the change refuses',
    change: () => ({ refused: 'merged' }),
    answer: { reason: 'refused', refused: 'merged' },
  },
  {
    why: 'a scope is closed',
    change: emptied,
    closed: 'other',
    answer: { reason: 'shell.scopeReadOnly', scope: 'other' },
  },
  { why: 'a scope is gone', change: emptied, more: ['gone'], answer: { reason: 'gone', scope: 'gone' } },
])('when $why, nothing is written', async ({ change, closed, more = [], answer }) => {
  const { lands, storedIn, openly } = await organisation({ writable: (path) => path !== closed })
  expect(await landAnalysis(lands, [...both, ...more], change)).toEqual({ ok: false, ...answer })
  expect([await storedIn('other'), openly()]).toEqual([['other'], ['open']])
})

test('what the open scope refuses is taken back in the others, or told where that fails', async () => {
  const refused = await organisation()
  refused.session.closed = true
  const { scopes, refusals } = watched(refused.lands)
  const landed = () => landAnalysis({ ...refused.lands, scopes }, both, emptied)
  expect(await landed()).toEqual({ ok: false, reason: 'shell.scopeMoved' })
  expect([await refused.storedIn('other'), refused.openly()]).toEqual([['other'], ['open']])

  const write = refused.lands.scopes.apply.bind(refused.lands.scopes)
  vi.spyOn(refused.lands.scopes, 'apply').mockImplementationOnce(write).mockRejectedValue(new Error('away'))
  expect(await landed()).toEqual({ ok: false, reason: 'partial', changed: ['other'] })
  expect(refusals.list()).toEqual([])
})

test('taking back a half leaves alone what others have added to the same list since', async () => {
  const { lands, session } = await organisation()
  session.closed = true
  const isAbout = (...about: string[]) => ({ type: 'observation.update', id: 'other', patch: { about } })
  const write = lands.scopes.apply.bind(lands.scopes)
  vi.spyOn(lands.scopes, 'apply').mockImplementationOnce(async (...work) => {
    const answer = await write(...work)
    await changeScope(lands.scopes, 'other', () => [isAbout('mine', 'theirs')])
    return answer
  })
  const about = (lists: AnalysisLists): AnalysisLists => ({
    ...lists,
    observations: lists.observations.map((each) => ({ ...each, about: ['mine'] })),
  })
  const change = (read: ReadonlyMap<string, AnalysisLists>) =>
    new Map(Array.from(read, ([path, lists]) => [path, about(lists)]))
  expect(await landAnalysis(lands, both, change)).toMatchObject({ reason: 'shell.scopeMoved' })
  const { observations } = (await readScope(lands.scopes, 'other'))!.model
  expect(observations?.[0]?.about).toEqual(['theirs'])
})

test('what somebody does in the open scope while the others are written is not written over', async () => {
  const { lands, session } = await organisation()
  const write = lands.scopes.apply.bind(lands.scopes)
  vi.spyOn(lands.scopes, 'apply').mockImplementationOnce((...work) => {
    session.dispatch({ type: 'observation.update', id: 'open', patch: { title: 'Typed meanwhile' } })
    return write(...work)
  })
  expect(await landAnalysis(lands, both, retold)).toMatchObject({ ok: true })
  expect(observationList(session.indexed())[0]?.body).toBe('About: Typed meanwhile')
})

test('an open scope that is not yet saved is told', async () => {
  const unsaved = await organisation({ save: () => Promise.reject(new Error('full')) })
  expect(await landAnalysis(unsaved.lands, both, emptied)).toMatchObject({ ok: true, unsaved: true })
})

test('published work is written in all scopes together, and the open one hears of it', async () => {
  const { lands, session, storedIn } = await organisation({ published: true, echoWithinMs: 0 })
  expect(await landAnalysis(lands, both, emptied)).toEqual({ ok: true, changed: both })
  expect([await storedIn('open'), session.dispatched]).toEqual([[], []])
})

test('what the open scope has under way is part of published work that has to be tried again', async () => {
  const holdAcross = async () => () => {}
  const { lands } = await organisation({ published: true, echoWithinMs: 0, holdAcross })
  const underway: Command[] = []
  Object.assign(lands.scopes, {
    async settle() {
      const step = underway.pop()
      if (step) await changeScope(lands.scopes, 'open', () => [step])
    },
  })
  vi.spyOn(lands.scopes, 'apply').mockImplementationOnce(async () => {
    underway.push({ type: 'observation.update', id: 'open', patch: { title: 'Typed meanwhile' } })
    return { refused: 'shell.scopeMoved' }
  })
  expect(await landAnalysis(lands, both, retold)).toMatchObject({ ok: true })
  const { observations } = (await readScope(lands.scopes, 'open'))!.model
  expect(observations?.[0]?.body).toBe('About: Typed meanwhile')
})

test('a record can go while its comments and citations go too, or move to another', () => {
  const said = (id: string, about: string) => ({
    id,
    about: { kind: 'observation', id: about } as const,
    by: { person: 'bo' },
    at: '2026-01-01T00:00:00Z',
    body: id,
  })
  const cited = (id: string, about: string) => ({
    id,
    about: { kind: 'observation', id: about } as const,
    principle: { scope: '', id: 'p' },
    stance: 'holds' as const,
    on: '2026-01-01',
  })
  const before = fromArrays({
    name: 'Sales',
    elements: [],
    relations: [],
    diagrams: [],
    observations: [seen('away'), seen('stays')],
    comments: [said('dropped', 'away'), said('carried', 'away')],
    citations: [cited('left', 'away'), cited('moved', 'away')],
  })
  const work: AnalysisLists = {
    ...analysisIn(before),
    observations: [seen('stays')],
    comments: [said('carried', 'stays')],
    citations: [cited('moved', 'stays')],
  }
  expect(analysisIn(landsAndReturns(before, stepFor(before, work)!))).toEqual(work)
})
