import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { linksFromXml } from '#renderer/model/drawings/drawingLinks.ts'
import { isCompressedDrawing } from '#renderer/model/drawings/drawingProse.ts'
import { isDrawing } from '#renderer/model/drawings/isDrawing.ts'
import type { DiagramDefinition, DiagramKind, Poster } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { MAX_SPAN } from '#renderer/model/sheets/areaColumns.ts'
import { DEFAULT_PAPER } from '#renderer/model/sheets/paperSizes.ts'
import { BOARD_COLOURS } from '#renderer/model/technology/colourBands.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = Omit<CallArguments<'diagram.update'>, 'id'>
type Read = Patch<DiagramDefinition> | AgentRefusal

interface Field<Value> {
  readonly of: readonly DiagramKind[]
  /** The kinds in words. */
  readonly said: string
  read(value: Value | null, at: { readonly model: Model; readonly held: Diagram }): Read
}

const orNone = <Value>(list: readonly Value[]) => (list.length > 0 ? list : undefined)

const SHEET = { of: ['sheet'], said: 'a business sheet' } as const

/** What a view is of and how it is laid out. Null clears a field. */
const FIELDS: { readonly [Name in keyof Asked]-?: Field<NonNullable<Asked[Name]>> } = {
  areas: {
    of: ['sheet', 'map'],
    said: 'a business sheet or an enterprise map',
    read: (ids, { model }) =>
      elementsRead('areas', ids, model, ({ id, kind, parentId }) =>
        kind === 'function' && !parentId ? undefined : `"areas" must name function roots; ${id} is not one`,
      ),
  },
  areaSpans: { ...SHEET, read: readAreaSpans },
  asOf: {
    of: ['layer7', 'container', 'chart', 'conway'],
    said: 'a board, an organisation chart or a Conway map',
    read: (day) => (day && !isDay(day) ? wrong('"asOf" must be yyyy-mm-dd') : { asOf: day || undefined }),
  },
  colourBy: { of: ['layer7'], said: 'a landscape board', read: readColourBy },
  columns: {
    ...SHEET,
    read: (columns) =>
      columns === null || columns >= 1
        ? { columns: columns ?? undefined }
        : wrong('"columns" must be a whole number of at least 1'),
  },
  journeyId: { ...SHEET, read: readJourney },
  labels: {
    ...SHEET,
    read: (ids, { model }) =>
      elementsRead('labels', ids && [...new Set(ids)], model, ({ id, kind }) =>
        kind === 'function' ? undefined : `"labels" must name functions; ${id} is a ${kind}`,
      ),
  },
  lanes: {
    ...SHEET,
    read: (ids, { model }) =>
      elementsRead('lanes', ids, model, ({ id, kind }) =>
        kind === 'actor' ? undefined : `"lanes" must name actors; ${id} is a ${kind}`,
      ),
  },
  paper: {
    ...SHEET,
    read: (paper) => ({ paper: paper === DEFAULT_PAPER ? undefined : (paper ?? undefined) }),
  },
  poster: { ...SHEET, read: readPoster },
  showActors: { ...SHEET, read: (shown) => ({ showActors: shown === false ? false : undefined }) },
  showDeployment: {
    of: ['container'],
    said: 'a container view',
    read: (shown) => ({ showDeployment: shown || undefined }),
  },
  xml: { of: ['drawing'], said: 'a drawing', read: readXml },
}

export function updateView(
  { id, ...args }: CallArguments<'diagram.update'>,
  { model }: WriteView,
): Prepared | AgentAnswer {
  const held = recordNamed('diagram', id, (said) => model.diagrams.get(said))
  if ('refusal' in held) return held
  const said = Object.entries(args).filter(([, value]) => value !== undefined) as [keyof Asked, never][]
  const misplaced = said.find(([name]) => !FIELDS[name].of.includes(held.kind))
  if (misplaced) return wrong(`"${misplaced[0]}" is for ${FIELDS[misplaced[0]].said}`)

  let patch: Patch<DiagramDefinition> = {}
  for (const [name, value] of said) {
    const read: Read = FIELDS[name].read(value, { model, held })
    if ('refusal' in read) return read
    patch = { ...patch, ...read }
  }
  return prepared({ type: 'diagram.update', id, patch }, { id, kind: held.kind, changed: Object.keys(patch) })
}

function elementsRead(
  field: 'areas' | 'labels' | 'lanes',
  ids: readonly string[] | null,
  { elements }: Model,
  complaint: (element: Element) => string | undefined,
): Read {
  for (const id of ids ?? []) {
    const element = elements.get(id)
    if (!element) return refused('agent.unknownId', `element ${id}`)
    const detail = complaint(element)
    if (detail) return wrong(detail)
  }
  return { [field]: orNone(ids ?? []) }
}

function readJourney(id: string | null, { model }: { readonly model: Model }): Read {
  if (!id) return { journeyId: undefined }
  const step = model.elements.get(id)
  if (!step) return refused('agent.unknownId', `element ${id}`)
  return step.kind === 'step' && !step.parentId
    ? { journeyId: id }
    : wrong('"journeyId" must name a root step: the journey, whose children are its phases')
}

function readAreaSpans(spans: object | null, { model }: { readonly model: Model }): Read {
  const entries = Object.entries(spans ?? {})
  for (const [id, span] of entries) {
    if (!model.elements.has(id)) return refused('agent.unknownId', `element ${id}`)
    if (!Number.isInteger(span) || span < 1 || span > MAX_SPAN) {
      return wrong(`"areaSpans" for ${id} must be a whole number from 1 to ${MAX_SPAN}`)
    }
  }
  const wider = orNone(entries.filter(([, span]) => span > 1))
  return { areaSpans: wider && Object.fromEntries(wider) }
}

function readColourBy(colour: string | null, { model }: { readonly model: Model }): Read {
  if (!colour) return { colourBy: undefined }
  const [, question, about = ''] = /^(one|aspect):(.+)$/s.exec(colour) ?? []
  if (question === 'one') {
    const { kind } = model.elements.get(about) ?? {}
    if (kind !== 'platform' && kind !== 'platformService') {
      return refused('agent.unknownId', `platform or platformService ${about}`)
    }
  }
  return question || BOARD_COLOURS.some((word) => word === colour)
    ? { colourBy: colour }
    : wrong(`"colourBy" is one of ${BOARD_COLOURS.join(', ')}, aspect:<key>, or one:<id>`)
}

/** The free notes and pictures stay whatever is said. */
function readPoster(said: Asked['poster'] | null, { held }: { readonly held: Diagram }): Read {
  const { items, ...before } = held.poster ?? {}
  const { tile, bandRows, foot } = said ?? {}
  const asked = {
    ...(tile !== undefined && { tile: tile ?? undefined }),
    ...(bandRows !== undefined && { bandRows: (bandRows as 1 | 2 | null) ?? undefined }),
    ...(foot !== undefined && { foot: foot || undefined }),
  }
  const poster: Poster = given({ ...(said && before), ...asked, items })
  return { poster: Object.keys(poster).length > 0 ? poster : undefined }
}

/** The drawing has no picture until the app draws it anew. */
function readXml(xml: string | null): Read {
  if (!xml || !isDrawing(xml))
    return wrong('"xml" is the drawing\'s XML, well formed: an mxfile or an mxGraphModel')
  return isCompressedDrawing(xml)
    ? wrong('"xml" is compressed; write it uncompressed, the mxGraphModel inside the <diagram>')
    : { drawing: { xml, links: linksFromXml(xml) } }
}
