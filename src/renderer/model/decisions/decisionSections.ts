import { spellingsOf } from '../analysis/bodySections.ts'
import { headingsAt } from '../documents/headings.ts'
import { stripInline } from '../documents/inlineText.ts'

interface DecisionSection {
  readonly heading: string
  /** 1 for the largest heading, 6 for the smallest. */
  readonly level: number
  readonly lines: readonly string[]
}

/** What a decision must say before it can be accepted, in the order in which it says it. */
const BODY_ITEMS = ['context', 'options', 'outcome', 'consequence'] as const

export type BodyItem = (typeof BODY_ITEMS)[number]

/** A decision written in one language is read the same in another. */
const HEADINGS: { readonly [item in BodyItem]: ReadonlySet<string> } = {
  context: spellingsOf('adr.tplContext'),
  options: spellingsOf('adr.tplOptions'),
  outcome: spellingsOf('adr.tplOutcome'),
  consequence: spellingsOf('adr.tplConsequences'),
}

const TEMPLATE_HEADINGS = new Set([
  ...Object.values(HEADINGS).flatMap((headings) => [...headings]),
  ...['adr.tplDrivers', 'adr.tplConfirmation', 'adr.tplProsCons', 'adr.tplMore'].flatMap((key) => [
    ...spellingsOf(key),
  ]),
])

const PLACEHOLDERS = new Set([
  ...spellingsOf('adr.tplGood'),
  ...spellingsOf('adr.tplBad'),
  ...[...spellingsOf('adr.tplOption')].flatMap((text) => ['1', '2'].map((n) => text.replace('{n}', n))),
])

const BULLET = /^ ?(?:[-*+]|\d+[.)])\s+(.*)/
/** A name ends where an explanation begins: “Kafka — 96 %”, “Kafka: known here”, “Kafka (rented)”. */
const AFTER_NAME = /\s[—–-]\s|:\s|\s\(/
const WRITTEN = /[\p{L}\p{N}]/u
const ENDS_IN_WORD = /[\p{L}\p{N}]$/u
const BEGINS_WITH_WORD = /^[\p{L}\p{N}]/u

/** The text before the first heading belongs to no section. */
function sectionsOf(body: string): DecisionSection[] {
  const headings = headingsAt(body)
  return headings.map(({ level, text, at }, index) => ({
    heading: text,
    level,
    lines: body
      .slice(at, headings[index + 1]?.at)
      .split('\n')
      .slice(1),
  }))
}

/** Which of the items the body says already. */
export function bodyItems(body: string): { readonly item: BodyItem; readonly ok: boolean }[] {
  const sections = sectionsOf(body)
  const linesOf = (item: BodyItem) => linesUnder(sections, item)
  const options = optionsIn(linesOf('options'))
  const outcome = plain(linesOf('outcome').join(' '))
  const holds: { readonly [item in BodyItem]: boolean } = {
    context: linesOf('context').some((line) => WRITTEN.test(line)),
    options: options.length >= 2,
    outcome: options.some((option) => names(outcome, plain(optionName(option)))),
    consequence: bulletsIn(linesOf('consequence')).length > 0,
  }
  return BODY_ITEMS.map((item) => ({ item, ok: holds[item] }))
}

/** The item that is written under a heading. */
export function adrGateSection(heading: string): BodyItem | undefined {
  return BODY_ITEMS.find((item) => HEADINGS[item].has(plain(heading)))
}

/** The names by which the outcome can tell what was chosen. */
export function adrOptionNames(body: string): string[] {
  return optionsIn(linesUnder(sectionsOf(body), 'options')).map(optionName)
}

/** With the text under smaller headings, but for those that are parts of their own. */
function linesUnder(sections: readonly DecisionSection[], item: BodyItem): readonly string[] {
  const at = sections.findIndex(({ heading }) => adrGateSection(heading) === item)
  const section = sections[at]
  if (!section) return []

  const lines = [...section.lines]
  let leftOut = Infinity
  for (const below of sections.slice(at + 1)) {
    if (below.level <= section.level) break
    if (below.level > leftOut) continue
    leftOut = TEMPLATE_HEADINGS.has(plain(below.heading)) ? below.level : Infinity
    if (leftOut === Infinity) lines.push(...below.lines)
  }
  return lines
}

/** What a person wrote at the bullets; the template's own words are left out. */
function bulletsIn(lines: readonly string[]): string[] {
  return lines
    .map((line) => stripInline(BULLET.exec(line)?.[1] ?? ''))
    .filter((text) => WRITTEN.test(text) && !PLACEHOLDERS.has(text.toLowerCase()))
}

function optionsIn(lines: readonly string[]): string[] {
  return bulletsIn(lines).filter((option) => optionName(option) !== '')
}

function optionName(option: string): string {
  return option.split(AFTER_NAME, 1)[0]?.trim() ?? ''
}

/** Whether a text holds a name as words of their own: “A” does not stand in “because”. */
function names(text: string, name: string): boolean {
  for (let at = text.indexOf(name); at >= 0; at = text.indexOf(name, at + 1)) {
    const end = at + name.length
    const isInWord =
      ENDS_IN_WORD.test(text.slice(Math.max(0, at - 2), at)) ||
      BEGINS_WITH_WORD.test(text.slice(end, end + 2))
    if (!isInWord) return true
  }
  return false
}

function plain(text: string): string {
  return stripInline(text).toLowerCase()
}
