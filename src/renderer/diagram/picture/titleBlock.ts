import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { parseDay } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { type Language, LOCALE } from '#shared/words/languages.ts'

import { type Legend, type LegendContext, legendFor, legendRows } from './legend.ts'

/** What stands along the foot of a board's picture. */
export interface TitleBlock {
  readonly labels: {
    readonly client: string
    readonly title: string
    readonly author: string
    readonly date: string
  }
  readonly client: string
  readonly title: string
  readonly author?: string
  /** Absent is the day on which the picture is made. */
  readonly date?: string
  readonly legend?: Legend
  /** Of a board of the inside of an application. */
  readonly c4?: C4Panel
}

interface C4Panel {
  readonly scope: string
  readonly title: string
  readonly description: string
  readonly date: string
}

export interface TitleBlockOptions {
  readonly titleBlock: boolean
  readonly legend: boolean
  readonly lineList?: boolean
}

export interface TitleBlockContext extends LegendContext {
  /** As it is drawn. */
  readonly diagram: StoredDiagram | undefined
  /** Of boards that do not name their own. */
  readonly client?: string | undefined
  readonly language: Language
}

const FOOTER_ROW = 60
const FOOTER_C4_ROW = 84
export const FOOTER_LEGEND_ROW = 22

export function titleBlockFor(
  options: TitleBlockOptions,
  context: TitleBlockContext,
): TitleBlock | undefined {
  const { diagram, model, lookingAt, client, t, language } = context
  if (!options.titleBlock || !diagram) return undefined

  const { documentDate: date } = diagram
  const author = diagram.author || model.defaultAuthor
  const legend = legendFor(options, context, diagram)
  const c4 = c4PanelFor(model, diagram, t, language)
  const asOf = lookingAt === undefined ? '' : ` · ${t('export.asOf', { date: lookingAt })}`
  return {
    labels: {
      client: t('kit.picture.client'),
      title: t('kit.picture.titleWord'),
      author: t('kit.picture.author'),
      date: t('kit.picture.date'),
    },
    client: diagram.client || client || model.name,
    title: scopeAndView(model.name, diagram.name) + asOf,
    ...(author && { author }),
    ...(date && { date }),
    ...(legend && { legend }),
    ...(c4 && { c4 }),
  }
}

/** A view that is named as its scope says the name once. */
function scopeAndView(scope: string, view: string): string {
  const isSame = scope.trim().toLowerCase() === view.trim().toLowerCase()
  return isSame ? view : `${scope} — ${view}`
}

function c4PanelFor(
  model: StoredModel,
  diagram: StoredDiagram,
  t: Translate,
  language: Language,
  today = new Date(),
): C4Panel | undefined {
  if (diagram.kind !== 'container') return undefined
  const application = model.elements.find(({ id }) => id === diagram.applicationElementId)
  const name = application?.name || diagram.name
  return {
    scope: `${model.name} · ${t('c4.applicationTag', { name })}`,
    title: t('c4.containerTitle', { name }),
    description: shortDescription(application?.description) || t('c4.containerDescription', { name }),
    date: formatDate(diagram.documentDate, language, today),
  }
}

/** A day in full; without one that can be read it is today. */
function formatDate(stored: string | undefined, language: Language, today: Date): string {
  const day = (stored && parseDay(stored)) || today
  return new Intl.DateTimeFormat(LOCALE[language], { dateStyle: 'full' }).format(day)
}

/** The height of the strip, in pixels of the board. */
export function exportFooterHeight(block: TitleBlock | undefined): number {
  return block ? titleRowHeight(block) + FOOTER_LEGEND_ROW * legendRows(block.legend).length : 0
}

export function titleRowHeight({ c4 }: TitleBlock): number {
  return c4 ? FOOTER_C4_ROW : FOOTER_ROW
}

export function pngFilename(client: string, diagram: string): string {
  return `${slug(client) || 'design'}-${slug(diagram) || 'diagram'}.png`
}

function slug(text: string): string {
  return text
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replaceAll(/^-|-$/g, '')
}
