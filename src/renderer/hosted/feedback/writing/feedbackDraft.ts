import type { Problem } from '#renderer/shell/notices/problemOffer.ts'
import { scopeOf } from '#renderer/shell/places/screenOf.ts'
import type { Screen } from '#shared/places/screen.ts'
import type { FeedbackContext, FeedbackDraft, ProblemDetails } from '#shared/protocol/feedbackBoard.ts'
import { FEEDBACK_LIMITS } from '#shared/protocol/serverRules.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import type { FeedbackDesk, KeptDraft } from '../feedbackDesk.ts'
import { THIS_BUILD } from '../thisBuild.ts'

export const BLANK: KeptDraft = {
  kind: 'question',
  title: '',
  body: '',
  technical: true,
  where: false,
  share: false,
}

/** What the form starts with: the words about the problem that feedback is open for, else those written last. */
export function startingDraft(desk: Pick<FeedbackDesk, 'kept' | 'open'>, s: Translate): KeptDraft {
  const problem = desk.open()?.problem
  if (!problem) return desk.kept() ?? BLANK
  return desk.kept(problem) ?? { ...BLANK, kind: 'problem', title: titleOf(problem, s), problem }
}

/** Names a problem by the first words that somebody can read. */
export function titleOf({ key = '', message = '', where }: Problem, s: Translate): string {
  const sentence = key && s(key)
  const isSaid = sentence !== key && !/\{\w+\}/.test(sentence)
  const lines = [isSaid ? sentence : '', message, key].map(firstLine)
  const title = lines.find((line) => line !== '') ?? firstLine(s('hosted.feedback.new.problemIn', { where }))
  return clip(title, FEEDBACK_LIMITS.title)
}

const firstLine = (text: string) =>
  text
    .split('\n')
    .map((line) => line.trim())
    .find((line) => line !== '') ?? ''

/** From where something is written. */
export interface Writer {
  readonly screen: Screen | undefined
  readonly language: Language
  readonly isDesktop: boolean
  readonly system: string
}

/** Exactly what leaves this machine. */
export function draftOf(draft: KeptDraft, writer: Writer): FeedbackDraft {
  const { kind, title, body, problem, technical, where, share } = draft
  const sendsDetails = problem !== undefined && technical
  return {
    kind,
    title: title.trim(),
    body,
    context: contextOf(writer, where),
    ...(sendsDetails && { problem: detailsOf(problem, writer.screen, where) }),
    ...(share && { share: { details: sendsDetails } }),
  }
}

export function contextOf({ screen, language, isDesktop, system }: Writer, where: boolean): FeedbackContext {
  const context = {
    build: THIS_BUILD.version,
    core: THIS_BUILD.core,
    platform: `${isDesktop ? 'desktop' : 'web'} · ${system}`,
    language,
    page: pageOf(screen),
    scope: where && screen ? scopeOf(screen) : undefined,
  }
  return clipped(context, FEEDBACK_LIMITS.context) as FeedbackContext
}

/** The screen on which it happened counts, and not the one on which it is told. */
export function detailsOf(
  { where, at, key, name, message, stack, command, ...problem }: Problem,
  now: Screen | undefined,
  namesScope: boolean,
): ProblemDetails {
  const screen = (problem.screen as Screen | undefined) ?? now
  const details = {
    where,
    key,
    name,
    message,
    stack: stack && withoutOrigins(stack),
    command,
    at,
    page: pageOf(screen),
    scope: namesScope && screen ? scopeOf(screen) : undefined,
  }
  return clipped(details, FEEDBACK_LIMITS.problem) as ProblemDetails
}

const STACK_LINES = 15

/** Where the app was served from says who they are. */
const withoutOrigins = (stack: string) =>
  stack
    .split('\n')
    .slice(0, STACK_LINES)
    .map((line) => line.replace(/\b[a-z][a-z0-9+.-]*:\/\/[^/\s)]+/gi, '').trimEnd())
    .join('\n')

function pageOf({ page, open, home }: Screen = {}): string | undefined {
  return page?.page ?? (open ? (open.view?.kind ?? 'board') : home && 'home')
}

/** The organisation's own scope is an empty text, and says something. */
function clipped<Field extends string>(
  texts: Readonly<Record<Field, string | undefined>>,
  limits: Readonly<Record<Field, number>>,
): Partial<Record<Field, string>> {
  const held = (Object.entries(texts) as [Field, string | undefined][]).filter(
    ([name, text]) => text || (text === '' && name === 'scope'),
  )
  return Object.fromEntries(held.map(([name, text]) => [name, clip(text!, limits[name])])) as Partial<
    Record<Field, string>
  >
}

const clip = (text: string, limit: number): string =>
  text.length <= limit ? text : `${text.slice(0, limit - 1)}…`
