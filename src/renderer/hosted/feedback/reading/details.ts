/*
 * Turns the technical details of a problem into labelled rows for display. Page names are looked
 * up in a table that joins the shell's page words with the kinds of view, then translated; the
 * exact moment is formatted for the language. Details that are missing leave no row.
 */
import { formatExactMoment } from '#renderer/model/days/dayWords.ts'
import { PAGE_WORDS } from '#renderer/shell/places/placeTables.ts'
import type { ProblemDetails } from '#shared/protocol/feedbackBoard.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** A map, since other versions of the app name pages too. An open view counts by its kind. */
const SCREEN_WORDS: ReadonlyMap<string, string> = new Map([
  ...PAGE_WORDS,
  ['board', 'hosted.feedback.page.board'],
  ['chart', 'gsearch.view.chart'],
  ['container', 'hosted.feedback.page.container'],
  ['conway', 'gsearch.view.conway'],
  ['drawing', 'gsearch.view.drawing'],
  ['element', 'inspector.element'],
  ['home', 'frame.home'],
  ['layer7', 'gsearch.view.layer7'],
  ['map', 'org.newBoardMap'],
  ['plan', 'plan.page'],
  ['platform', 'technology.page'],
  ['service', 'service.page'],
  ['sheet', 'gsearch.view.sheet'],
  ['technology', 'gsearch.view.technology'],
  ['technologyRegister', 'frame.services'],
])

/**
 * A page without an entry is returned as it came, so an unfamiliar name is still shown. Where the
 * table repeats a key of PAGE_WORDS, its own later entry wins.
 */
export function pageWord(page: string, s: Translate): string {
  const key = SCREEN_WORDS.get(page)
  return key === undefined ? page : s(key)
}

/** What is known of a problem, each with its label. */
export function detailRows(
  details: Partial<ProblemDetails>,
  s: Translate,
  language: Language,
): readonly (readonly [string, string])[] {
  const { where, key, name, message, command, at, page, scope, stack } = details
  // The order here is the order on screen. `at` and `page` are checked before they are converted,
  // so a missing one stays empty and can be dropped below.
  const rows: readonly (readonly [string, string | undefined])[] = [
    [s('hosted.feedback.detail.where'), where],
    [s('hosted.feedback.detail.key'), key],
    [s('hosted.feedback.detail.name'), name],
    [s('hosted.feedback.detail.message'), message],
    [s('hosted.feedback.detail.command'), command],
    [s('hosted.feedback.detail.at'), at && formatExactMoment(at, language)],
    [s('hosted.feedback.detail.page'), page && pageWord(page, s)],
    [s('hosted.feedback.detail.scope'), scope],
    [s('hosted.feedback.detail.stack'), stack],
  ]
  // Drops empty strings as well as undefined values; the type guard tells the compiler that what
  // remains has text.
  return rows.filter((row): row is readonly [string, string] => Boolean(row[1]))
}
