import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { commandFromWire, commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import type { HeldScope, HeldSteps, LeftSteps } from '#renderer/model/scopes/heldSteps.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { readOnce } from '#shared/readOnce.ts'

import { prefix } from '../transactions/shelfKeys.ts'
import { storeHere } from '../transactions/storeHere.ts'
import type { Mode, Transaction, TransactionalStore } from '../transactions/transactionalStore.ts'
import { type PageIdentity, type PageServices, pageOf, pageServices, pagesGone } from './openPages.ts'

/** What one page held of one scope. */
interface HeldLine extends Omit<LeftSteps, 'release'> {
  readonly page: string
  readonly source: string
}

interface FoundLine {
  readonly line: HeldLine
  /** Forgets it. */
  release(): void
}

const PREFIX = 'tolmar.pending:'
const LONGEST_LINE = 256 * 1024
const KEPT_MS = 30 * 24 * 60 * 60 * 1000
/** A start and a change of several scopes wait for the database, but not while another tab holds it up. */
const ANSWERS_WITHIN_MS = 2000

/** Holds a source's unwritten steps in the browser, where the next page finds them. */
export function heldSteps(
  source: string,
  storage: KeyValueStore,
  {
    services = pageServices(),
    page = pageOf(services),
    now = Date.now,
    store = storeHere(),
  }: {
    readonly services?: PageServices
    readonly page?: PageIdentity
    readonly now?: () => number
    readonly store?: TransactionalStore | undefined
  } = {},
): HeldSteps {
  const ofSource = `${PREFIX}${encodeURIComponent(source)}:`
  const keyFor = ({ id, address }: HeldScope) =>
    `${ofSource}${page.id}:${encodeURIComponent(id ?? `@${address}`)}`

  return {
    /** What was held stays where the new line finds no room: most of the work is better than none. */
    hold(scope, base, steps, touched) {
      if (steps.length === 0) {
        remove(keyFor(scope))
        return true
      }
      const line: Omit<HeldLine, 'steps'> = {
        page: page.id,
        source,
        scope,
        base,
        ...(touched && { touched }),
        at: now(),
      }
      const text = `{"steps":[${steps.map(textOf).join()}],${JSON.stringify(line).slice(1)}`
      return text.length <= LONGEST_LINE && put(keyFor(scope), text)
    },

    /** In the database, as the browser's texts reach the disk long after the other scopes have. */
    async holdAcross(scope, own, others) {
      const key = `${ofSource}${page.id}:${own.stepId}`
      const line: HeldLine = { page: page.id, source, scope, base: '', steps: [own], others, at: now() }
      await inStore('write', async (tx) => tx.put('folderData', key, JSON.stringify(commandToWire(line))))
      return () => forgetAcross(key)
    },

    clear: (scope) => remove(keyFor(scope)),

    drop(scope, stepIds) {
      const key = keyFor(scope)
      const line = readLine(key)
      const steps = line?.steps.filter(({ stepId }) => !stepIds.includes(stepId)) ?? []
      if (steps.length === 0) return remove(key)
      put(key, JSON.stringify({ ...line, steps }))
    },

    async left() {
      const pages = (await linesOfOthers()).map(({ line }) => line.page)
      const gone = await pagesGone(new Set(pages), page, services)
      // Read again: a page on its way out may have held more.
      return (await linesOfOthers())
        .filter(({ line }) => gone.has(line.page))
        .toSorted((one, other) => isAcross(one.line) - isAcross(other.line) || one.line.at - other.line.at)
        .map(leftSteps)
    },
  }

  async function linesOfOthers(): Promise<readonly FoundLine[]> {
    const across = (await inStore('read', (tx) => tx.range('folderData', prefix(ofSource)))) ?? []
    const found = [
      ...keys().map((key) => ({ line: readLine(key), release: () => remove(key) })),
      ...across.map(({ key, value }) => ({ line: lineFrom(value), release: () => forgetAcross(key) })),
    ]
    return found.flatMap(({ line, release }) => {
      if (!line || now() - line.at > KEPT_MS) {
        release()
        return []
      }
      return line.page !== page.id && line.source === source ? [{ line, release }] : []
    })
  }

  function leftSteps({ line, release }: FoundLine): LeftSteps {
    const { scope, base, steps, others, touched, at } = line
    return {
      scope,
      base,
      steps: commandFromWire(steps),
      ...(others && { others: commandFromWire(others) }),
      ...(isPlainRecord(touched) && { touched }),
      at,
      release,
    }
  }

  /** Nothing where the browser has no database, or it refuses or does not answer in time. */
  async function inStore<Answer>(mode: Mode, work: (transaction: Transaction) => Promise<Answer>) {
    let timer: ReturnType<typeof setTimeout> | undefined
    const late = new Promise<undefined>((resolve) => {
      timer = setTimeout(() => resolve(undefined), ANSWERS_WITHIN_MS)
    })
    const answer = store?.transaction(['folderData'], mode, work).catch(() => undefined)
    return Promise.race([answer, late]).finally(() => clearTimeout(timer))
  }

  function forgetAcross(key: string): void {
    void inStore('write', async (tx) => tx.delete('folderData', key))
  }

  function keys(): readonly string[] {
    try {
      return storage.keys().filter((key) => key.startsWith(ofSource))
    } catch {
      return []
    }
  }

  function readLine(key: string): HeldLine | undefined {
    try {
      return lineFrom(storage.getItem(key))
    } catch {
      return undefined
    }
  }

  function put(key: string, text: string): boolean {
    try {
      storage.setItem(key, text)
      return true
    } catch {
      return false
    }
  }

  function remove(key: string): void {
    try {
      storage.removeItem(key)
    } catch {
      // It is dropped once it is old.
    }
  }
}

/** Such a change was made on top of what its page had not written, and comes after that. */
const isAcross = ({ others }: HeldLine) => Number(others !== undefined)

/** A step is held again with each one that follows it, until they are written. */
const textOf = readOnce(({ stepId, command, at }: Step) =>
  JSON.stringify({ stepId, command: commandToWire(command), at }),
)

function lineFrom(text: unknown): HeldLine | undefined {
  try {
    const line: unknown = JSON.parse(String(text))
    return isHeldLine(line) ? line : undefined
  } catch {
    return undefined
  }
}

function isHeldLine(line: unknown): line is HeldLine {
  return (
    isPlainRecord(line) &&
    isText(line.page) &&
    isText(line.base) &&
    Array.isArray(line.steps) &&
    line.steps.every((step) => isPlainRecord(step) && isText(step.stepId)) &&
    typeof line.at === 'number' &&
    isPlainRecord(line.scope) &&
    isText(line.scope.address)
  )
}
