import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'

import type { KeptTransaction } from '../kept/keptShelves.ts'
import { keyOf } from '../transactions/shelfKeys.ts'

/** What names a picture's bytes in one scope. While anything does, they stay. */
export interface NamedBytes {
  /** How many entries of the picture library. */
  readonly library: number
  /** Whether a closed history entry shows them; that never ends. */
  readonly history: boolean
  /** How many drawings show them as their rendered picture. */
  readonly drawings: number
  /** When they were last put. */
  readonly put: number
}

/** Undo, and steps that wait for the next page, may name a picture again long after it was taken out. */
const UNNAMED_KEPT_MS = 7 * 24 * 60 * 60 * 1000

const NAMED_BY_NOTHING: NamedBytes = { library: 0, history: false, drawings: 0, put: 0 }

export function libraryNamed(
  tx: KeptTransaction,
  scope: string,
  before: readonly ImageEntry[],
  after: readonly ImageEntry[],
  now: number,
): Promise<void> {
  return countNames(tx, scope, 'library', before.map(addressOf), after.map(addressOf), now)
}

export function drawingsNamed(
  tx: KeptTransaction,
  scope: string,
  before: readonly StoredDiagram[],
  after: readonly StoredDiagram[],
  now: number,
): Promise<void> {
  const [shown, showing] = [drawingPictureAddresses(before), drawingPictureAddresses(after)]
  return countNames(tx, scope, 'drawings', shown, showing, now)
}

async function countNames(
  tx: KeptTransaction,
  scope: string,
  by: 'drawings' | 'library',
  before: readonly string[],
  after: readonly string[],
  now: number,
): Promise<void> {
  const moves = new Map<string, number>()
  for (const address of after) moves.set(address, (moves.get(address) ?? 0) + 1)
  for (const address of before) moves.set(address, (moves.get(address) ?? 0) - 1)

  for (const [address, move] of moves) {
    if (move === 0) continue
    const held = await tx.get('bytesNamed', keyOf(scope, address))
    if (!held && move < 0) continue
    const names = held ?? NAMED_BY_NOTHING
    putNames(tx, scope, address, { ...names, [by]: Math.max(0, names[by] + move) }, now)
  }
}

/** A closed entry shows these pictures for as long as the scope lives. */
export async function historyNamed(
  tx: KeptTransaction,
  scope: string,
  addresses: Iterable<string>,
): Promise<void> {
  for (const address of new Set(addresses)) {
    const held = await tx.get('bytesNamed', keyOf(scope, address))
    if (!held?.history) putNames(tx, scope, address, { ...NAMED_BY_NOTHING, ...held, history: true })
  }
}

/** Bytes are put before the step that names them: from now on they wait for it. */
export async function bytesPut(
  tx: KeptTransaction,
  scope: string,
  address: string,
  now: number,
): Promise<void> {
  const held = await tx.get('bytesNamed', keyOf(scope, address))
  putNames(tx, scope, address, { ...NAMED_BY_NOTHING, ...held, put: now }, now)
}

function putNames(tx: KeptTransaction, scope: string, address: string, names: NamedBytes, now = 0): void {
  const key = keyOf(scope, address)
  tx.put('bytesNamed', key, names)
  const isNamed = names.history || names.library > 0 || names.drawings > 0
  if (isNamed) tx.delete('bytesUnnamed', key)
  else tx.put('bytesUnnamed', key, now)
}

/** Lets go of the bytes that nothing has named for long enough. */
export async function sweepUnnamed(tx: KeptTransaction, now: number): Promise<void> {
  for (const { key, value: since } of await tx.range('bytesUnnamed', {})) {
    if (since > now - UNNAMED_KEPT_MS) continue
    for (const shelf of ['bytes', 'bytesNamed', 'bytesUnnamed'] as const) tx.delete(shelf, key)
  }
}

/** The first picture that a write would name without its bytes being there, with the step that adds it. */
export async function bytesMissing(
  tx: KeptTransaction,
  scope: string,
  before: readonly ImageEntry[],
  after: readonly ImageEntry[],
  steps: readonly Step[],
): Promise<{ readonly address: string; readonly stepId?: string } | undefined> {
  const held = new Set(before.map(addressOf))
  for (const address of new Set(after.map(addressOf))) {
    if (held.has(address) || (await tx.get('bytes', keyOf(scope, address)))) continue
    const adding = steps.find(
      ({ command }) => command.type === 'image.add' && addressOf(command.image as ImageEntry) === address,
    )
    return { address, ...(adding && { stepId: adding.stepId }) }
  }
  return undefined
}

function addressOf({ contentAddress }: ImageEntry): string {
  return contentAddress
}
