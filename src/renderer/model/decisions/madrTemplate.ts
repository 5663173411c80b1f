import type { Translate } from '#shared/words/interpolate.ts'

/** The text of a new decision, in the layout of Markdown decision records. */
export function madrTemplate(t: Translate): string {
  const options = [1, 2].map((n) => t('adr.tplOption', { n }))
  const weighed = bullets([t('adr.tplGood'), t('adr.tplBad')])
  return joined([
    `## ${t('adr.tplContext')}`,
    `## ${t('adr.tplDrivers')}`,
    bullets([t('adr.tplDriver')]),
    `## ${t('adr.tplOptions')}`,
    bullets(options),
    `## ${t('adr.tplOutcome')}`,
    t('adr.tplChosen'),
    `### ${t('adr.tplConsequences')}`,
    weighed,
    `### ${t('adr.tplConfirmation')}`,
    `## ${t('adr.tplProsCons')}`,
    ...options.flatMap((option) => [`### ${option}`, weighed]),
    `## ${t('adr.tplMore')}`,
  ])
}

export interface DraftedTexts {
  readonly context: string
  readonly drivers: readonly string[]
  readonly options: readonly string[]
  readonly outcome: string
  readonly more?: string
}

/** The text of a decision that is partly known. What follows from it is left for a person to write. */
export function draftedBody(
  t: Translate,
  { context, drivers, options, outcome, more = '' }: DraftedTexts,
): string {
  return joined([
    `## ${t('adr.tplContext')}`,
    context,
    `## ${t('adr.tplDrivers')}`,
    bullets(drivers),
    `## ${t('adr.tplOptions')}`,
    bullets(options),
    `## ${t('adr.tplOutcome')}`,
    outcome,
    `### ${t('adr.tplConsequences')}`,
    bullets([t('adr.tplGood'), t('adr.tplBad')]),
    `## ${t('adr.tplMore')}`,
    more,
  ])
}

const bullets = (texts: readonly string[]) => texts.map((text) => `* ${text}`).join('\n')

const joined = (blocks: readonly string[]) => `${blocks.filter((block) => block !== '').join('\n\n')}\n`
