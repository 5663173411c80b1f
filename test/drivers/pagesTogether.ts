import type { Environment } from '#environment/environment.ts'
import type { Door } from '#renderer/hosted/channel/door.ts'
import { leftToSettle } from '#renderer/hosted/conflicts/leftToSettle.ts'
import { settle } from '#renderer/hosted/settle/settleQuestion.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { duplicateDiagram } from '#renderer/model/boards/duplicateBoard.ts'
import { type Command, fieldEdit, transaction } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { contentOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'

import { type HostedPage, openHostedPage, queueInMemory } from './hostedPage.ts'
import { addDuty } from './storeContract.ts'

export interface WorkTogether {
  readonly seed: number
  readonly pages: number
  readonly edits: number
  /** Whether connections, answers, the server and tabs go away in between. */
  readonly isRough: boolean
}

export interface CameOut {
  /** The scope as the server has it, and as each page shows it. */
  readonly server: StoredModel
  readonly pages: readonly StoredModel[]
  /** Changes that neither stand on the server nor wait for an answer of the person who made them. */
  readonly lost: readonly string[]
  /** Changes that stand on the server, and about which somebody is asked all the same. */
  readonly askedInVain: readonly string[]
}

const NAMES = ['crm', 'erp', 'shop', 'mail', 'wiki']

/** Several people change one scope at random, the same way for the same seed, until all that they did has settled. */
export async function workTogether(
  environment: Environment,
  { seed, pages: count, edits, isRough }: WorkTogether,
): Promise<CameOut> {
  const random = seededRandom(seed)
  const below = (end: number) => Math.floor(random() * end)
  const oneOf = <Item>(items: readonly Item[]) => items[below(items.length)]!
  const { scopes } = environment.repositoriesFor('Ada')
  const sales = async () => (await readScope(scopes, 'sales'))!
  /** Whether they stand in a text field. */
  let areWriting = false
  const seats = Array.from({ length: count }, (_, at) => ({
    name: at % 2 === 0 ? 'Ada' : 'Bo',
    over: at % 3 === 2 ? ('events' as const) : ('socket' as const),
    queue: queueInMemory(),
    isWriting: () => areWriting,
    ...(isRough && { through: (door: Door) => slowDoor(door, () => below(8)) }),
  }))
  const pages: HostedPage[] = []
  for (const { name, ...options } of seats) pages.push(await openHostedPage(environment, name, options))
  const duties: string[] = []

  function edit({ session }: HostedPage) {
    const { dispatch } = session
    const model = session.indexed()
    const { diagrams, elements, relations } = model
    const [id, other] = [oneOf([...elements.keys(), 'crm']), oneOf([...elements.keys(), 'erp'])]
    const name = oneOf(NAMES)
    const duty = `duty-${duties.length}`
    const edits: readonly (() => void)[] = [
      () =>
        dispatch({
          type: 'element.create',
          element: { id: name, kind: 'application', name, lifecycle: 'live' },
        }),
      () => dispatch({ type: 'element.update', id, patch: { vendor: `V${below(100)}` } }),
      () => dispatch({ type: 'element.update', id, patch: { name: `N${below(100)}`, vendor: undefined } }),
      () => {
        areWriting = !areWriting
        for (const description of ['K', 'Kn', `Knows ${below(100)}`]) {
          const coalesce = fieldEdit(id, 'description')
          dispatch({ type: 'element.update', id, patch: { description }, coalesce })
        }
      },
      () =>
        dispatch({
          type: 'relation.create',
          relation: { id: `flow-${below(20)}`, type: 'flow', sourceId: id, targetId: other },
        }),
      () => relations.size > 0 && dispatch({ type: 'relation.delete', id: oneOf([...relations.keys()]) }),
      () => below(3) === 0 && dispatch({ type: 'element.delete', id }),
      () =>
        dispatch({
          type: 'diagram.create',
          diagram: toDiagram({
            id: `view-${below(5)}`,
            kind: 'layer7',
            name: 'View',
            members: [{ id }],
            geometry: { nodes: [] },
          }),
        }),
      () => {
        const view = [...diagrams.keys()][0]
        if (view === undefined) return
        const card = { id: name, zone: 'landscape', x: 300, y: 200 } as const
        const element = { id: name, kind: 'application', name, lifecycle: 'live' }
        dispatch(transaction([{ type: 'element.create', element }, placeOn(view, [card])]))
      },
      () => {
        const copy = duplicateDiagram(model, `view-${below(5)}`, `copy-${below(20)}`, (of) => of)
        if (copy) dispatch(copy)
      },
      () => session.undo(),
      () => session.redo(),
      () => {
        duties.push(duty)
        // It cannot be undone, so that it has to be there in the end.
        dispatch({ ...addDuty(duty), undoable: false, ...(below(2) === 0 && { unattended: true }) })
      },
    ]
    oneOf(edits)()
  }

  /** The person says what becomes of the first change that they are asked about, but gives up no duty. */
  function answer({ session, work }: HostedPage) {
    const { ask } = leftToSettle(work.unresolvedOn('sales'), session.indexed())
    const [conflict] = work.isUnread('sales') ? [] : ask
    if (!conflict) return
    const isGivenUp = dutyIn(conflict.command) === undefined && below(2) === 0
    settle(conflict, { keep: isGivenUp ? 'theirs' : 'mine' }, { work, session })
  }

  const troubles: readonly (() => unknown)[] = [
    () => environment.cutConnections(),
    () => environment.loseAnswers(1 + below(3)),
    () => {
      environment.loseLog()
      environment.cutConnections()
    },
    async () => {
      await environment.stop()
      await pause(below(30))
      await environment.start()
    },
    async () => {
      const at = below(count)
      const { name, ...options } = seats[at]!
      pages[at]!.close()
      // What was typed has been written down by the time another tab can open.
      await pause(1)
      pages[at] = await openHostedPage(environment, name, options)
    },
    async () => {
      const read = await sales()
      const command: Command = { type: 'scope.replace', content: contentOf(read) }
      await scopes.apply([{ scope: read.id, steps: [stepOf(command)], expects: read.revision }])
    },
  ]

  for (let made = 0; made < edits; made += 1) {
    edit(oneOf(pages))
    if (below(4) === 0) await pause(below(10))
    if (below(6) === 0) answer(oneOf(pages))
    if (isRough && below(15) === 0) await oneOf(troubles)()
    if (below(5) === 0) for (const page of pages) page.backNow()
  }

  areWriting = false
  environment.loseAnswers(0)
  await settled(pages, async () => (await sales()).revision)
  const server = await sales()
  const conflicts = pages.flatMap(({ work }) => work.unresolved())
  const asked = new Set(conflicts.flatMap(({ command }) => dutyIn(command) ?? []))
  const standing = new Set(server.model.responsibilities?.map(({ id }) => id))
  const askedInVain: string[] = []
  for (const { changeId, command } of conflicts) {
    // A step that has landed is known by its id, whatever it says now.
    const again = { stepId: changeId, command: { type: 'nothing' }, at: 0 }
    const answer = await scopes.apply([{ scope: server.id, steps: [again] }])
    if (!('refused' in answer)) askedInVain.push(`${changeId} ${JSON.stringify(command)}`)
  }
  for (const page of pages) page.close()
  return {
    server: server.model,
    pages: pages.map(({ session }) => session.current()),
    lost: duties.filter((duty) => !standing.has(duty) && !asked.has(duty)),
    askedInVain,
  }
}

/** Ends once nothing is on its way any more, and every page has heard the newest step. */
async function settled(pages: readonly HostedPage[], newest: () => Promise<string>): Promise<void> {
  for (;;) {
    for (const page of pages) page.backNow()
    const heads = await Promise.all(pages.map(({ hosted }) => hosted.settledAt('sales')))
    const revision = await newest()
    if (
      pages.every(({ work }) => work.pending().length === 0 && !work.isUnread('sales')) &&
      heads.every((head) => String(head) === revision)
    )
      return
    await pause(20)
  }
}

const pause = (ms: number) => new Promise((goOn) => setTimeout(goOn, ms))

function dutyIn({ type, responsibility }: Command): string | undefined {
  return type === 'responsibility.add' ? (responsibility as { readonly id: string }).id : undefined
}

/** Numbers from 0 up to 1, the same for the same seed. */
function seededRandom(seed: number): () => number {
  let state = seed
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0
    return state / 2 ** 32
  }
}

/** Frames take their time both ways, and keep their order. */
function slowDoor(door: Door, takes: () => number): Door {
  return {
    open({ onFrame, onLost }) {
      let [here, there] = [Promise.resolve(), Promise.resolve()]
      const conversation = door.open({
        onFrame: (frame) => void (here = here.then(() => pause(takes())).then(() => onFrame(frame))),
        onLost: () => void (here = here.then(onLost)),
      })
      return {
        ...conversation,
        send: (frame) => void (there = there.then(() => pause(takes())).then(() => conversation.send(frame))),
        async settled() {
          await there
          await conversation.settled()
          await here
        },
      }
    },
  }
}
