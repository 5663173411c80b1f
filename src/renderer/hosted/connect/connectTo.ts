import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'
import type { SourceProblem } from '#renderer/shell/sources/sourceProvider.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'
import { COMPATIBILITY } from '#shared/protocol/protocolVersions.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { speakingTo } from '../olderServer/speakingTo.ts'
import type { Report, ServerOpening } from './connectAsking.ts'
import { reachesFromHere, rememberServer } from './knownServers.ts'
import { refusalSentence } from './refusalSentence.ts'
import { type Handshake, type HandshakeRefusal, shakeHands, shakeHandsByHost } from './shakeHands.ts'
import { typedAddress } from './typedAddress.ts'

export interface ConnectSettings {
  /** Absent in a browser tab. */
  readonly host?: DesktopHosted | undefined
  readonly s: Translate
  readonly report: Report
  /** The server that is open, if somebody is signed in to it. */
  readonly openNow?: string | undefined
  readonly signedInNow?: boolean | undefined
  /** Leaves nothing behind unsaved. Answers false where the page stays. */
  reload(before: () => void): Promise<boolean>
}

export type Connected =
  | { readonly opening: ServerOpening }
  /** It is open as it is. */
  | { readonly isOpen: true }
  | { readonly isReloading: boolean }
  | TurnedDown

/** Why there is no connection, as the person reads it. */
export interface TurnedDown {
  readonly sentence: string
  readonly problem?: SourceProblem
  /** The server offers the app that matches it. */
  readonly download?: { readonly address: string; readonly from: string }
  /** The server whose sign-in was not finished. */
  readonly unfinished?: string
  /** The server may answer in a tab of its own. */
  readonly ownTab?: string
}

/** Connects to the address that a person typed or chose, `afresh` to sign in as somebody else. */
export async function connectTo(
  typed: string,
  afresh: boolean,
  settings: ConnectSettings,
): Promise<Connected> {
  const { host, s, report, openNow, signedInNow = false, reload } = settings
  const server = typedAddress(typed)
  if (server === undefined) return { sentence: s('hosted.dialog.notAnAddress') }
  if (server === openNow && signedInNow && !afresh) return { isOpen: true }

  const greeted = await (host ? shakeHandsByHost(host, server) : shakeHands(server))
  if ('refused' in greeted) {
    report({ level: 'warn', message: `the address was refused: ${greeted.refused}` })
    const told = turnedDown(greeted, 'hosted.connect', s)
    // The policy of a page in a browser may keep it from every server but its own.
    return host || greeted.refused !== 'unreachable' ? told : { ...told, ownTab: server }
  }
  if (!speakingTo(greeted.welcome)) return ofAnotherVersion(server, greeted.welcome, settings)
  if (!host) return { opening: { server, welcome: greeted.welcome } }

  const known = greeted.welcome.you && !afresh ? greeted : await signInThere(server, afresh, host, report)
  if (!known) {
    const sentence = s('hosted.dialog.signIn')
    return {
      sentence,
      problem: problemOf('hosted.signIn', 'hosted.dialog.signIn', sentence),
      unfinished: server,
    }
  }
  if ('refused' in known) {
    report({ level: 'warn', message: `the address was refused after the sign-in: ${known.refused}` })
    return turnedDown(known, 'hosted.signIn', s)
  }

  const isReachable = await reachesFromHere(server, host)
  if (isReachable && server !== openNow) return { opening: { server, welcome: known.welcome } }
  const why = isReachable
    ? 'signed in to the open server again: loading again'
    : `loading again for a policy that names ${server}`
  report({ level: 'info', message: why })
  return { isReloading: await reload(() => rememberServer(server)) }
}

/** Nothing where the person did not get through. */
async function signInThere(
  origin: string,
  afresh: boolean,
  host: DesktopHosted,
  report: Report,
): Promise<Handshake | undefined> {
  const why = afresh
    ? 'signing in to that server as somebody else'
    : 'nobody is signed in to that server on this machine'
  report({ level: 'info', message: why })
  try {
    const isSignedIn = await (afresh ? host.signIn(origin, { fresh: true }) : host.signIn(origin))
    if (!isSignedIn) {
      report({ level: 'info', message: 'nothing was opened: the sign-in did not finish' })
      return undefined
    }
  } catch (cause) {
    report({ level: 'warn', message: 'the sign-in window could not be opened', cause })
    return undefined
  }
  const greeted = await shakeHandsByHost(host, origin)
  if ('refused' in greeted || greeted.welcome.you) return greeted
  report({ level: 'warn', message: 'that server still knows nobody after the sign-in' })
  return undefined
}

function turnedDown(refusal: HandshakeRefusal, where: string, s: Translate): TurnedDown {
  const sentence = refusalSentence(refusal, s)
  if (refusal.refused === 'notAnAddress') return { sentence }
  return { sentence, problem: problemOf(where, refusal.refused, sentence) }
}

function ofAnotherVersion(
  server: string,
  { generation, folderFormat, coreCommit }: WelcomeFrame,
  { s, report }: ConnectSettings,
): TurnedDown {
  const ours = `generation ${COMPATIBILITY.generation} (format ${COMPATIBILITY.folderFormat})`
  const theirs = `generation ${generation ?? 'none'} (core ${coreCommit}, format ${folderFormat ?? 'none'})`
  report({ level: 'warn', message: `this build is ${ours} and that server is ${theirs}` })
  const sentence = s('hosted.update.mismatch')
  // Whoever can change what is sent in the clear could offer any program.
  if (!server.startsWith('https:')) return { sentence }
  return { sentence, download: { address: `${server}/download`, from: new URL(server).host } }
}

const problemOf = (where: string, key: string, message: string): SourceProblem => ({
  where,
  key,
  message,
  at: new Date().toISOString(),
})
