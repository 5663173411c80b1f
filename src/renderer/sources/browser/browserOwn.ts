import type { DatabaseView } from '#renderer/storage/browser/browserRepositories.ts'
import type { EarlierWork } from '#renderer/storage/browser/earlierWork.ts'
import type { Pressure } from '#renderer/storage/transactions/indexedDbStore.ts'
import { listeners } from '#shared/listeners.ts'

/** What this browser's storage tells its notices. Each `on...` answers the way to stop listening. */
export interface BrowserOwn {
  readonly database: DatabaseView
  readonly earlier?: EarlierWork
  onFullness(listener: (fullness: Pressure) => void): () => void
  /** Work is kept in memory alone; once so, it stays so. */
  keepsNothing(): boolean
  onKeepsNothing(listener: () => void): () => void
  /** That memory holds what earlier versions kept. */
  shownFromOlder(): boolean
  /** The database has been silent for longer than a start may wait. */
  stillAnswering(): boolean
  onStillAnswering(listener: (isSo: boolean) => void): () => void
}

const NO_DATABASE: DatabaseView = {
  standing: () => 'open',
  onStanding: () => () => {},
  pressure: async () => undefined,
  persisted: async () => undefined,
  keep: async () => undefined,
}

/** The state for the notices, and the calls by which the source moves it. */
export function browserOwn(database: DatabaseView, earlier?: EarlierWork) {
  const fullness = listeners<Pressure>()
  const nothingKept = listeners()
  const answers = listeners<boolean>()
  const now = { keepsNothing: false, shownFromOlder: false, stillAnswering: false }

  const own: BrowserOwn = {
    database,
    ...(earlier && { earlier }),
    onFullness: fullness.add,
    keepsNothing: () => now.keepsNothing,
    onKeepsNothing: nothingKept.add,
    shownFromOlder: () => now.shownFromOlder,
    stillAnswering: () => now.stillAnswering,
    onStillAnswering: answers.add,
  }
  return {
    own,
    heard: fullness.tell,
    fell(shownFromOlder: boolean) {
      Object.assign(now, { keepsNothing: true, shownFromOlder })
      nothingKept.tell()
    },
    answering(isSo: boolean) {
      if (now.stillAnswering === isSo) return
      now.stillAnswering = isSo
      answers.tell(isSo)
    },
  }
}

/** What a source says of itself that is gone with the page. */
export const KEEPS_NOTHING = {
  labelKey: 'shell.sourceMemory',
  describeKey: 'shell.sourceTipMemory',
  whereKey: 'memory.where',
  removeKey: 'picker.deleteBodyBrowser',
  riskKey: 'memory.risk',
}

/** The state of a source that never kept anything. */
export function ownKeepingNothing(shownFromOlder: boolean): BrowserOwn {
  const { own, fell } = browserOwn(NO_DATABASE)
  fell(shownFromOlder)
  return own
}
