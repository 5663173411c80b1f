import { practisedIn } from '#renderer/hosted/learning/paths/learningPath.ts'
import { pathById, PATHS } from '#renderer/hosted/learning/paths/pathList.ts'
import { commandFromWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { TransactionalStore } from '#renderer/storage/transactions/transactionalStore.ts'
import { accountOf } from '#shared/protocol/accountOf.ts'
import type { HostedPerson, WireStep } from '#shared/protocol/frames.ts'
import { writesSomewhere } from '#shared/protocol/grants.ts'
import type { LessonMove } from '#shared/protocol/progressAnswer.ts'
import { ME_ROUTES } from '#shared/protocol/serverRules.ts'

import type { Conversations } from '../live/conversations.ts'
import type { Organisation } from '../organisation/organisation.ts'
import { said } from '../repositories/repositoryRoute.ts'
import { forPerson, type RouteTable } from '../requests/routeTable.ts'
import { escaped, serverPage } from '../signIn/serverPage.ts'
import { type Done, doneBy } from './deeds.ts'
import {
  answerFor,
  awaitsFix,
  figuresFor,
  judged,
  type Learner,
  moved,
  movesMade,
  NEW_LEARNER,
} from './learner.ts'
import { type OpenFindings, openFindings } from './openFindings.ts'
import { openPractice } from './practiceWork.ts'
import { subjectsFor } from './subjects.ts'

export interface LearningSettings {
  readonly people: readonly HostedPerson[]
  readonly store: TransactionalStore
  readonly organisation: Organisation
  readonly tell: Conversations['tell']
}

/** Each person's learning, judged by the steps that they make. */
export function learningRoutes({ people, store, organisation, tell }: LearningSettings): RouteTable {
  const keyOf = (person: HostedPerson) => `learner ${accountOf(person)}`
  const change = (person: HostedPerson, by: (learner: Learner) => Learner) =>
    store.transaction(['meta'], 'write', async (tx) => {
      const before = ((await tx.get('meta', keyOf(person))) as Learner | undefined) ?? NEW_LEARNER
      const after = by(before)
      if (after !== before) tx.put('meta', keyOf(person), after)
      return { before, after }
    })
  /** Their pages ask again once they hear of it. */
  function tellMoved(
    person: HostedPerson,
    { before, after }: Awaited<ReturnType<typeof change>>,
    done: readonly Done[] = [],
  ) {
    const badges = after.badges.slice(before.badges.length).map(({ badge }) => badge)
    if (after !== before || movesMade(after, done)) tell(person, { type: 'progress', badges })
  }
  /** What is open, from when somebody first waits to put something right. */
  let open: OpenFindings | undefined
  const findingsNow = () => openFindings(organisation.repositories.index)
  async function answer(person: HostedPerson, learner: Learner, status = 200) {
    if (awaitsFix(learner)) open ??= await findingsNow()
    const subjectsOn = await subjectsFor(organisation.scopesFor(person), person, [...(open?.values() ?? [])])
    return Response.json(answerFor(learner, subjectsOn, writesSomewhere(person)), { status })
  }

  async function judge({ scope, by: account, command, at }: WireStep) {
    const person = people.find((each) => accountOf(each) === account)
    if (!person) return
    const done = doneBy(commandFromWire(command as Command))
    const elements = (await readScope(organisation.scopesFor(person), scope))?.model.elements
    const kindOf = (id: string) => elements?.find((element) => element.id === id)?.kind
    const before = open
    open = before && (await findingsNow())
    const hasSettled = [...(before?.keys() ?? [])].some((finding) => !open?.has(finding))
    const by = (learner: Learner) => judged(learner, done, scope, { at, hasSettled, kindOf })
    tellMoved(person, await change(person, by), done)
  }
  // One after the other, so that what one has put right is not counted for the next.
  let judging: Promise<void> = Promise.resolve()
  organisation.onStep((step) => {
    judging = judging.then(() => judge(step)).catch((cause: unknown) => console.error(cause))
  })

  return {
    [`GET ${ME_ROUTES.progress}`]: forPerson(async ({ person }) =>
      answer(person, (await change(person, (learner) => learner)).after),
    ),
    [`GET ${ME_ROUTES.figures}`]: forPerson(async ({ person }) =>
      Response.json(figuresFor((await change(person, (learner) => learner)).after, Date.now())),
    ),
    [`GET ${ME_ROUTES.page}`]: forPerson(async ({ person }) => {
      const { badges } = (await change(person, (learner) => learner)).after
      const earned = badges.map(({ badge }) => escaped(badge)).join(', ') || 'none yet'
      return serverPage(`<p>${escaped(person.name)}, badges: ${earned}</p>`)
    }),
    [`POST ${ME_ROUTES.lesson}`]: forPerson(async ({ request, person }) => {
      const move = await said<LessonMove>(request)
      const path = pathById(PATHS, move.path)
      const begins = move.move === 'start' || move.move === 'restart'
      if (path && begins && practisedIn(path)) await openPractice(organisation, person)
      let isTaken = false
      const outcome = await change(person, (learner) => {
        const next = moved(learner, move, Date.now())
        isTaken = next !== undefined
        return next ?? learner
      })
      tellMoved(person, outcome)
      return answer(person, outcome.after, isTaken ? 200 : 409)
    }),
    [`POST ${ME_ROUTES.scoring}`]: forPerson(async ({ request, person }) => {
      const { hidden } = await said<{ hidden: boolean }>(request)
      return answer(
        person,
        (await change(person, (learner) => ({ ...learner, scoringHidden: hidden }))).after,
      )
    }),
  }
}
