/*
 * Puts challenges, levels and point counts into words through the Translate function that the
 * caller hands in. Two sets of templates decide how a challenge is named, and one that is in
 * neither set gets a general name. The status of a challenge follows its state, and its end is
 * told as a last day in UTC.
 */
import { dateFormat } from '#renderer/model/days/dayWords.ts'
import type { Challenge } from '#shared/protocol/progressAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'
import { plural } from '#shared/words/translate.ts'

/**
 * Names are looked up from 1 to 8: level 0 reads as 1, and level 11 as 8.
 */
const LEVELS = 8

/** Whoever is past the last name keeps it. */
export const levelName = (level: number, s: Translate): string =>
  s(`hosted.progress.levelName.${Math.min(LEVELS, Math.max(1, level))}`)

export const pointsWords = (count: number, s: Translate): string =>
  plural(s, { one: 'hosted.progress.points.one', other: 'hosted.progress.points.other' }, count)

/** What a server may ask for in a month, in one piece. */
const ONE_PIECE: ReadonlySet<string> = new Set(['experiment', 'loop', 'retire', 'review'])
/** What it may ask for several times in a week. */
const COUNTED: ReadonlySet<string> = new Set(['coverage', 'drawing', 'references', 'register', 'roadmap'])

export const isKnownTemplate = (template: string): boolean => ONE_PIECE.has(template) || COUNTED.has(template)

export function challengeName({ template, target, scope, scopeName }: Challenge, s: Translate): string {
  const key = `hosted.progress.challenge.${template}`
  if (ONE_PIECE.has(template)) return s(key)
  if (!COUNTED.has(template)) return s('hosted.progress.challenge.any')
  return plural(s, { one: `${key}.one`, other: `${key}.other` }, target, { scope: scopeName ?? scope ?? '' })
}

export function challengeStatus(challenge: Challenge, s: Translate, language: Language): string {
  const { state, done, target, others, ends } = challenge
  if (state === 'finished') return s('hosted.progress.challenge.finished')
  if (state === 'cleared') return s('hosted.progress.challenge.cleared')
  const until = s('hosted.progress.challenge.ends', { date: lastDayOf(ends, language) })
  if (state === 'offered') return until
  const words = {
    one: 'hosted.progress.challenge.others.one',
    other: 'hosted.progress.challenge.others.other',
  }
  // The number of others comes off the target: with a target of 5, others at 2 and done at 1, the
  // first part gets 1 and 3, and the 2 follows in a part of its own. The target told stops at 0
  // when others exceed it.
  return [
    s('hosted.progress.challenge.progress', { done, target: Math.max(0, target - others) }),
    ...(others > 0 ? [plural(s, words, others)] : []),
    until,
  ].join(' · ')
}

/** A challenge that ends at midnight has the day before as its last. */
const lastDayOf = (ends: number, language: Language): string =>
  dateFormat(language, { weekday: 'short', day: 'numeric', month: 'short', timeZone: 'UTC' }).format(
    new Date(ends - 1),
  )
