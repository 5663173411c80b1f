import { createServer, type IncomingHttpHeaders, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'

import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'
import { COMPATIBILITY, type SpokenVersions } from '#shared/protocol/protocolVersions.ts'
import { ROUTES } from '#shared/protocol/routes.ts'

import { agentRoutes } from './agents/agentRoutes.ts'
import { feedbackRoutes } from './feedback/feedbackRoutes.ts'
import { learningRoutes } from './learning/learningRoutes.ts'
import { type Conversations, conversationsOver } from './live/conversations.ts'
import { liveRoutes } from './live/liveRoutes.ts'
import { socketConversation } from './live/socketConversation.ts'
import { folderStore } from './organisation/folderStore.ts'
import { openOrganisation } from './organisation/organisation.ts'
import { historyFor, indexFor, practising } from './organisation/practiceScopes.ts'
import { type PageFiles, pageRoutes } from './pages/pageRoutes.ts'
import { activityRoutes } from './repositories/activityRoutes.ts'
import { attachmentRoutes } from './repositories/attachmentRoutes.ts'
import { contentRoutes } from './repositories/contentRoutes.ts'
import { peopleRoutes } from './repositories/peopleRoutes.ts'
import { routesOver } from './repositories/repositoryRoute.ts'
import { scopeRoutes } from './repositories/scopeRoutes.ts'
import { answerRequests } from './requests/answerRequests.ts'
import { findRouteIn } from './requests/routeTable.ts'
import { accountRoutes } from './signIn/accountRoutes.ts'
import { enterInRegister } from './signIn/enterInRegister.ts'
import { type Sessions, sessionsOf } from './signIn/sessions.ts'
import { signInRoutes } from './signIn/signInRoutes.ts'

export interface EnvironmentOptions {
  readonly people?: readonly HostedPerson[]
  /** Keeps the organisation there; without it all is gone with the process. */
  readonly folder?: string
  /** The app, for people who come with a browser. */
  readonly pages?: PageFiles
  readonly port?: number
  /** What people call it who come through a proxy. */
  readonly name?: string
  readonly speaks?: SpokenVersions
}

/** A hosted server on this machine, for development and tests. It answers nobody elsewhere. */
export interface Environment {
  readonly origin: string
  /** Answers the secret that their browser or desktop would send along. */
  signIn(name: string): string
  /** The work as one of the people changes it, past the network. */
  repositoriesFor(name: string): Repositories
  /** So many steps land without their senders hearing of it: their connections break first. */
  loseAnswers: Conversations['loseAnswers']
  /** Whoever missed steps can no longer be told them. */
  loseLog(): void
  cutConnections(): void
  stop(): Promise<void>
  /** Goes on at the same address, perhaps as another version. */
  start(speaks?: SpokenVersions): Promise<void>
}

/** One for each role, and one who writes in a single scope. */
const PEOPLE: readonly HostedPerson[] = [
  { name: 'Ada', subject: 'ada', person: 'ada', role: 'administrator' },
  { name: 'Bo', subject: 'bo', person: 'bo', role: 'contributor' },
  { name: 'Cleo', subject: 'cleo', person: 'cleo', role: 'viewer' },
  {
    name: 'Dov',
    subject: 'dov',
    person: 'dov',
    role: 'viewer',
    grants: [
      { scope: '', role: 'viewer' },
      { scope: 'sales', role: 'contributor' },
    ],
  },
]

/** A web page that points a name of its own at this machine would pass for one of the server's. */
const THIS_MACHINE = /^(127\.0\.0\.1|localhost)(:\d+)?$/i

export async function openEnvironment({
  people: named = PEOPLE,
  folder,
  pages,
  port: wanted = 0,
  name,
  speaks: spoken = COMPATIBILITY,
}: EnvironmentOptions = {}): Promise<Environment> {
  const store = folder === undefined ? new MemoryStore() : await folderStore(folder)
  const organisation = await openOrganisation(store)
  let speaks = spoken
  const people = named.map(practising)
  await enterInRegister(people, organisation.repositories.people)
  const sessions = sessionsOf(people)
  const conversations = conversationsOver(organisation, () => speaks)
  const repositoriesFor = (person: HostedPerson): Repositories => ({
    ...organisation.repositories,
    history: historyFor(person, organisation.repositories.history, organisation.addressOf),
    index: indexFor(person, organisation.repositories.index),
    scopes: organisation.scopesFor(person),
  })
  const routes = routesOver(repositoriesFor, organisation.addressOf)
  const find = findRouteIn({
    ...accountRoutes(sessions),
    ...activityRoutes(routes, organisation),
    ...agentRoutes(store),
    ...attachmentRoutes(store, organisation),
    ...contentRoutes(routes),
    ...feedbackRoutes(store),
    ...learningRoutes({ people, store, organisation, tell: conversations.tell }),
    ...liveRoutes(conversations),
    ...peopleRoutes(routes, () => conversations.tellAll({ type: 'people' })),
    ...scopeRoutes(routes),
    ...signInRoutes(sessions),
    // It takes whatever address no other route has.
    ...(pages && pageRoutes(pages, conversations.welcome)),
  })

  const isMeant = ({ host = '' }: IncomingHttpHeaders) => host === name || THIS_MACHINE.test(host)
  const open = (port: number) =>
    listening(
      port,
      serverOver(find, sessions, conversations, () => speaks, isMeant),
    )
  let server = await open(wanted)
  const { port } = server.address() as AddressInfo

  const personNamed = (name: string) => {
    const person = people.find((each) => each.name === name)
    if (!person) throw new Error(`nobody on this server is called ${name}`)
    return person
  }
  return {
    origin: `http://127.0.0.1:${port}`,
    signIn: (name) => sessions.signIn(personNamed(name).name)!,
    repositoriesFor: (name) => repositoriesFor(personNamed(name)),
    loseAnswers: conversations.loseAnswers,
    loseLog: organisation.loseLog,
    cutConnections: conversations.cutAll,
    async stop() {
      conversations.cutAll()
      server.closeAllConnections()
      await new Promise((closed) => server.close(closed))
    },
    async start(now = speaks) {
      speaks = now
      server = await again(() => open(port))
    },
  }
}

function serverOver(
  find: ReturnType<typeof findRouteIn>,
  sessions: Sessions,
  conversations: Conversations,
  speaks: () => SpokenVersions,
  isMeant: (headers: IncomingHttpHeaders) => boolean,
): Server {
  const answer = answerRequests(find, sessions, speaks)
  const server = createServer((request, response) => {
    if (isMeant(request.headers)) answer(request, response)
    else response.writeHead(421).end('this server answers to 127.0.0.1 and localhost')
  })
  server.on('upgrade', (request, stream) => {
    if (request.url !== ROUTES.stream || !isMeant(request.headers)) stream.destroy()
    else socketConversation(conversations, sessions.personIn(request.headers), request, stream)
  })
  return server
}

/** While the server was down, its port may have gone to a passing connection of another program. */
async function again<Answer>(begin: () => Promise<Answer>, tries = 100): Promise<Answer> {
  try {
    return await begin()
  } catch (cause) {
    if (tries === 0 || (cause as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw cause
    await pause(100)
    return again(begin, tries - 1)
  }
}

async function listening(port: number, server: Server): Promise<Server> {
  await new Promise<void>((ready, failed) => {
    server.once('error', failed)
    server.listen(port, '127.0.0.1', ready)
  })
  return server
}
