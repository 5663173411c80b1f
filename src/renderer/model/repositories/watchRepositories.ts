import type { Command } from '../commands/command.ts'
import type { ActivityLine } from '../history/activityLine.ts'
import type { WriteRefusalStore } from '../refusedWrites/refusedWrites.ts'
import { stepsSummary } from '../refusedWrites/stepsSummary.ts'
import { tagRefusal } from './refusalTags.ts'
import type { ApplyHow, Repositories } from './repositories.ts'
import { isRefused, type ScopeWork } from './scopeWork.ts'

/** How the writes of one operation are told, and made again. */
interface Watched {
  summary(...asked: readonly never[]): ActivityLine
  scopeIds?(...asked: readonly never[]): readonly string[]
  how?(...asked: readonly never[]): ApplyHow | undefined
}

const says =
  (key: string): Watched['summary'] =>
  () => ({ key })
const named =
  (key: string) =>
  (_: unknown, name: string): ActivityLine => ({ key, name })

const PEOPLE: Watched = { summary: says('work.refusedPeople') }

const WATCHED: {
  readonly [Name in keyof Repositories]?: { readonly [Operation in keyof Repositories[Name]]?: Watched }
} = {
  scopes: {
    apply: {
      summary: (work: readonly ScopeWork[]) => stepsSummary(work.flatMap(commandsOf)),
      scopeIds: (work: readonly ScopeWork[]) => work.map(({ scope }) => scope),
      how: (_: unknown, how?: ApplyHow) => how,
    },
    create: {
      summary: (_: unknown, { name }: { readonly name: string }) => ({ key: 'work.refusedNewScope', name }),
    },
    remove: { summary: says('work.refusedRemoveScope') },
  },
  images: { put: { summary: named('work.refusedPicture') } },
  settings: { write: { summary: says('work.refusedSetting') } },
  people: {
    add: PEOPLE,
    change: PEOPLE,
    leave: PEOPLE,
    takeBackLeaving: PEOPLE,
    merge: PEOPLE,
    forget: PEOPLE,
    remove: PEOPLE,
    bringIn: PEOPLE,
    answerDistinct: PEOPLE,
    takeBackDistinct: PEOPLE,
  },
}

function commandsOf({ steps }: ScopeWork): readonly Command[] {
  return steps.map(({ command }) => command)
}

const BENEATH = Symbol('the repository itself')
const STORE = Symbol('the store that keeps its refused writes')

/** The repositories as every screen uses them: a write that fails is kept for another try. */
export function watchRepositories(repositories: Repositories, store: WriteRefusalStore): Repositories {
  return {
    ...repositories,
    scopes: watch(store, repositories.scopes, WATCHED.scopes),
    images: watch(store, repositories.images, WATCHED.images),
    settings: watch(store, repositories.settings, WATCHED.settings),
    people: watch(store, repositories.people, WATCHED.people),
  }
}

/** The repository without the watch, for a writer that deals with its failures itself. */
export function repositoryBeneath<Repository extends object>(repository: Repository): Repository {
  return (Reflect.get(repository, BENEATH) as Repository | undefined) ?? repository
}

/** Nothing for a repository that is not watched. */
export function storeBehind(repository: object): WriteRefusalStore | undefined {
  return Reflect.get(repository, STORE) as WriteRefusalStore | undefined
}

type Operation = (...asked: readonly unknown[]) => Promise<unknown>

function watch<Repository extends object>(
  store: WriteRefusalStore,
  repository: Repository,
  operations: { readonly [Operation in keyof Repository]?: Watched } = {},
): Repository {
  const replaced = new Map<PropertyKey, Operation>()

  return new Proxy(repository, {
    has: (target, property) => property === STORE || Reflect.has(target, property),
    get(target, property) {
      if (property === BENEATH) return target
      if (property === STORE) return store

      const own: unknown = Reflect.get(target, property)
      if (typeof own !== 'function') return own
      const operation = own.bind(target) as Operation
      const how = Object.hasOwn(operations, property) && operations[property as keyof Repository]
      if (!how) return operation

      const known = replaced.get(property) ?? watched(store, operation, how)
      replaced.set(property, known)
      return known
    },
  })
}

function watched(store: WriteRefusalStore, operation: Operation, watch: Watched): Operation {
  async function write(...asked: readonly unknown[]): Promise<unknown> {
    const first = await attempt(operation, asked)
    const key = 'answer' in first ? notKept(first.answer) : undefined
    const how = run(watch.how, ...asked)
    const isMadeAnew = key === 'shell.scopeMoved' && how?.triesAnew
    if ('answer' in first && (key === undefined || isMadeAnew)) return first.answer

    const cause = 'answer' in first ? first.answer : first.thrown
    const summary = run(watch.summary, ...asked)
    const scopeIds = run(watch.scopeIds, ...asked) ?? []
    const id = store.add({
      cause,
      ...(key !== undefined && { key }),
      ...(scopeIds.length > 0 && { scopeIds }),
      ...(summary && { summary }),
      retry: () => landsNow(operation, asked, how),
    })
    tagRefusal(cause, id)
    if ('thrown' in first) throw first.thrown
    return first.answer
  }
  return (...asked) => store.countWrite(write(...asked))
}

type Attempt = { readonly answer: unknown } | { readonly thrown: unknown }

async function attempt(operation: Operation, asked: readonly unknown[]): Promise<Attempt> {
  try {
    return { answer: await operation(...asked) }
  } catch (thrown) {
    return { thrown }
  }
}

async function landsNow(
  operation: Operation,
  asked: readonly unknown[],
  how: ApplyHow | undefined,
): Promise<boolean> {
  const refused = refusedKey(await operation(...asked))
  return refused === 'shell.scopeMoved' && how ? how.anew() : refused === undefined
}

/** What describes a write must not keep it from another try. */
function run<Answer>(
  describe: ((...asked: readonly never[]) => Answer) | undefined,
  ...asked: readonly unknown[]
): Answer | undefined {
  try {
    return describe?.(...(asked as readonly never[]))
  } catch {
    return undefined
  }
}

function refusedKey(answer: unknown): string | undefined {
  return answer instanceof Object && isRefused(answer) ? answer.refused : undefined
}

const ANSWERS: ReadonlySet<string> = new Set([
  'shell.badScopePath',
  'shell.scopeHasChildren',
  'shell.scopeTaken',
])

/** Whether a refusal is a no to what was asked: the same question gets the same answer. */
export const isAnswer = (key: string) => ANSWERS.has(key) || key.startsWith('people.')

/** Why a write was not kept. */
function notKept(answer: unknown): string | undefined {
  const key = refusedKey(answer)
  return key === undefined || isAnswer(key) ? undefined : key
}
