import type { DestinationQuestion } from '#renderer/kit/prompts/OpenIntoDialog.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type {
  BroughtIn,
  CarriedPeople,
  OpenedWorkingFile,
  ReadLanded,
} from '#renderer/model/repositories/interchange.ts'
import { isInPart } from '#renderer/model/repositories/landedInPart.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { Said } from '../places/landing.ts'
import type { ChosenDestination } from '../sources/sourceProvider.ts'
import { holdsInWords, landingSentence } from './landingSentence.ts'
import { putBackSaid } from './putBackSaid.ts'
import type { Telling, WorkingFileSeams } from './workingFileSeams.ts'

export interface FileLanding extends Telling, Pick<WorkingFileSeams, 'chooseDestination'> {
  /** The file's name. */
  readonly name: string
  readonly bytes: Uint8Array
  /** The scope that the file would land over. */
  readonly into: { readonly path: string; readonly name: string }
  readonly interchange: Pick<WorkingFileSeams['interchange'], 'check' | 'open'>
  readonly prompts: WorkingFileSeams['landing']
  /** Nobody begins something beside work that is still arriving. */
  underWay<Answer>(work: () => Promise<Answer>): Promise<Answer>
  /**
   * Lands the file over the present work; answers nothing where it declined, and has said why.
   * Nobody was asked about an untouched place, so what was written there since must stay.
   */
  here(opened: OpenedWorkingFile, untouched: boolean): Promise<BroughtIn | undefined>
  /** Reads a landed scope back, pictures included. */
  readonly read?: ReadLanded | undefined
  /** Answers false to stop, and has said why. */
  beforeReplace?(): Promise<boolean>
  saveCopyFirst?(): Promise<void>
  /** The paths of the scopes below. Those that the file holds too are written over, and the others stay. */
  readonly below?: readonly string[]
  keepsHistory?(): Promise<boolean>
  readonly puttingBack?: boolean
  /** Nobody has made anything here yet, so that there is nothing to ask about. */
  isUntouched?(): Promise<boolean>
}

/** Opens a file, asks where it goes, lands it there and says what arrived. */
export async function landWorkingFile(landing: FileLanding): Promise<void> {
  const { bytes, into, interchange, prompts, chooseDestination } = landing
  const { opened, untouched } = await landing.underWay(async () => ({
    opened: await interchange.open(bytes, into.path),
    untouched: await landing.isUntouched?.(),
  }))
  if ('refused' in opened) return landing.notify(landing.s(opened.refused), 'error')
  if (untouched) return landHere(landing, opened, true)

  const question = destinationQuestion(landing, opened, await landing.keepsHistory?.())
  let answer = await prompts.askDestination(question)
  while (answer === 'copyFirst') {
    await landing.saveCopyFirst?.()
    answer = await prompts.askDestination(question)
  }
  if (answer === undefined) return
  if (answer === 'elsewhere' && chooseDestination) return landElsewhere(landing, await chooseDestination())
  if (landing.beforeReplace && !(await landing.beforeReplace())) return
  return landHere(landing, opened, false)
}

function destinationQuestion(
  landing: FileLanding,
  opened: OpenedWorkingFile,
  keepsHistory = false,
): DestinationQuestion {
  const { name, into, below = [], saveCopyFirst, puttingBack, chooseDestination, s } = landing
  return {
    file: name,
    here: into.name.trim() || s('openInto.unnamedHere'),
    canGoElsewhere: chooseDestination !== undefined,
    holdsName: opened.top.model.name.trim() || name,
    holds: holdsInWords(opened, s),
    below: opened.rest.filter(({ path }) => below.includes(path)).length,
    ...(keepsHistory && { keepsHistory }),
    ...(saveCopyFirst && { canSaveCopyFirst: true }),
    ...(puttingBack && { puttingBack }),
  }
}

async function landHere(landing: FileLanding, opened: OpenedWorkingFile, untouched: boolean): Promise<void> {
  const said = await landing.underWay(async () => {
    const landed = await inPart(() => landing.here(opened, untouched))
    if (!landed.brought && !landed.partly) return undefined
    return landingSaid(landing, opened, landing.read, landed)
  })
  if (said) landing.notify(said.words, said.severity)
}

async function landElsewhere(
  landing: FileLanding,
  destination: ChosenDestination | undefined,
): Promise<void> {
  if (!destination) return
  if (destination.occupied && !(await landing.prompts.confirmReplace(destination.name))) return

  const opened = await landing.underWay(() => landing.interchange.open(landing.bytes, ROOT_SCOPE))
  if ('refused' in opened) return landing.notify(landing.s(opened.refused), 'error')
  const said = await landing.underWay(async () => {
    const landed = await inPart(() => destination.place([opened.top, ...opened.rest], registerOf(opened)))
    const read: ReadLanded = (addresses) =>
      Promise.all(addresses.map((address) => destination.read(address).catch(() => undefined)))
    return landingSaid(landing, opened, read, landed)
  })
  if (!(await destination.open(said))) landing.notify(said.words, said.severity)
}

function registerOf({ people, removed, distinct }: OpenedWorkingFile): CarriedPeople | undefined {
  if (!people && !removed) return undefined
  return { ...(people && { people }), ...(removed && { removed }), ...(distinct && { distinct }) }
}

interface Landed {
  readonly brought?: BroughtIn | undefined
  /** Why it broke off half-way. */
  readonly partly?: ShellError
}

/** Lands something. A landing that broke off half-way is answered, not thrown: what did arrive is to be told. */
export async function inPart(land: () => Promise<BroughtIn | undefined>): Promise<Landed> {
  try {
    return { brought: await land() }
  } catch (cause) {
    if (isInPart(cause)) return { partly: cause }
    throw cause
  }
}

function brokenOff({ key, cause }: ShellError, s: Translate): string {
  return s(key, { reason: reasonIn(cause, s).replace(/\.$/, '') })
}

async function landingSaid(
  landing: FileLanding,
  opened: OpenedWorkingFile,
  read: ReadLanded | undefined,
  { brought, partly }: Landed,
): Promise<Said> {
  const { words, severity } = await arrivalSaid(landing, opened, read, partly)
  // In one notice, since a second one would take the place of the first.
  const keptBeside = putBackSaid(brought?.setAside ?? [], landing.s)
  return { words: [words, keptBeside].filter(Boolean).join(' '), severity }
}

async function arrivalSaid(
  { name, interchange, s }: FileLanding,
  opened: OpenedWorkingFile,
  read: ReadLanded | undefined,
  partly: ShellError | undefined,
): Promise<Said> {
  const arrival = read && (await interchange.check(opened, read))
  if (partly && !arrival?.short) return { words: brokenOff(partly, s), severity: 'error' }
  if (arrival) {
    return { words: landingSentence(name, arrival, s), severity: arrival.short ? 'error' : 'success' }
  }
  const count = opened.rest.length
  const key = count > 0 ? 'shell.workingSetLoaded' : 'shell.workingFileLoaded'
  return { words: s(key, { name, count }), severity: 'success' }
}
