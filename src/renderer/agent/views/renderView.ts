import { canvasRect } from '#renderer/geometry/boardLimits.ts'
import { clamp, expandRect, type Rect, rectAt, unionRects } from '#renderer/geometry/rectangles.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import { type Diagram, routesOf } from '#renderer/model/kinds/workingBoard.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { base64Of } from '#renderer/model/pictures/base64.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { cardsOn, everyCard } from '../boards/cardsOn.ts'
import type { CallArguments } from '../calls/call.ts'
import { viewShown } from '../calls/viewShown.ts'
import type { AgentSession } from '../session/agentSession.ts'
import type { RendererOperations } from '../session/rendererOperations.ts'
import { type AgentWindow, type ReadView, readView } from '../session/toolView.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { onScreen, wouldHideDraft } from './onScreen.ts'

type Asked = CallArguments<'diagram.render'>

const MOST_PIXELS = 4_000_000
/** In board units: around the region that is drawn, and around elements that a picture is cropped to. */
const PADDING = 40
const CROP_MARGIN = 60

/** A picture of a view as the app draws it, and how its pixels map to the view's own coordinates. */
export function renderView(
  args: Asked,
  session: AgentSession,
  window: AgentWindow,
): Promise<AgentAnswer> | AgentAnswer {
  const view = readView(session, window.shell)
  const diagram = viewAsked(args, view)
  if ('refusal' in diagram) return diagram

  return onScreen(session, window, async (renderer) => {
    const isAllowed = async () => namesRefused(diagram, renderer, view)
    const refusal = wouldHideDraft(diagram.id, session, window) ?? (await isAllowed())
    if (refusal) return refusal
    await viewShown(diagram.id, session, window)
    if (!isBoardKind(diagram.kind)) return page(args, diagram, renderer, isAllowed)

    await renderer.show(diagram.id)
    return (await isAllowed()) ?? board(args, diagram.id, session.indexed(), renderer)
  })
}

/** Where agents are not told names, they are not shown them either. */
async function namesRefused(
  { id, kind }: Diagram,
  renderer: RendererOperations,
  view: ReadView,
): Promise<AgentRefusal | undefined> {
  const register = await view.register()
  // Asked last: the person may colour the view anew while the register is read.
  const showsNames = kind === 'chart' || kind === 'conway' || renderer.colourBy(id) === 'owner'
  if (!register?.withhold || !showsNames) return undefined
  return refused(
    'agent.badArguments',
    'the organisation withholds names from agents, and a picture of this view shows them: read it with diagram.inspect',
  )
}

/** What is no board is drawn whole. */
async function page(
  { maxPixels, pageWidth }: Asked,
  { id, kind, drawing }: Diagram,
  renderer: RendererOperations,
  isAllowed: () => Promise<AgentRefusal | undefined>,
): Promise<AgentAnswer> {
  if (kind === 'drawing' && drawing?.picture === undefined) {
    return refused(
      'agent.notDrawn',
      'nothing to draw: a drawing has a picture once the person has saved it in its editor',
    )
  }
  const { png, ...size } = await renderer.sheet(id, {
    maxPixels: maxPixels ?? MOST_PIXELS,
    ...(pageWidth && { width: pageWidth }),
  })
  // The person may have coloured it anew while it was drawn.
  const refusal = await isAllowed()
  if (refusal) return refusal
  const { width, height, pixelRatio } = size
  return picture(png, {
    diagramId: id,
    kind,
    width,
    height,
    pixelRatio,
    note:
      kind === 'drawing'
        ? 'A drawing is made by hand: ask diagram.inspect which elements its shapes stand for.'
        : `A ${kind} is laid out from the model: ask diagram.inspect for its rows.`,
  })
}

async function board(
  args: Asked,
  diagramId: string,
  model: Model,
  renderer: RendererOperations,
): Promise<AgentAnswer> {
  const drawn = renderer.drawn(diagramId) ?? model.diagrams.get(diagramId)
  const bounds = drawn && regionOf(args, drawn, model)
  if (bounds && 'refusal' in bounds) return bounds
  if (!bounds || bounds.width <= 0 || bounds.height <= 0) {
    return refused('agent.notDrawn', 'nothing to draw')
  }
  const padded = expandRect(bounds, PADDING)
  const pixelRatio = ratioFor(padded, args.maxPixels ?? MOST_PIXELS)
  const png = await renderer.capture({ diagramId, bounds, pixelRatio, padding: PADDING })
  return picture(png, {
    diagramId,
    bounds,
    padding: PADDING,
    pixelRatio,
    width: Math.round(padded.width * pixelRatio),
    height: Math.round(padded.height * pixelRatio),
    toFlow: 'flowX = bounds.x - padding + px / pixelRatio; flowY = bounds.y - padding + py / pixelRatio',
  })
}

function regionOf(
  { elementIds, x, y, width, height }: Asked,
  drawn: Diagram,
  model: Model,
): Rect | AgentRefusal | undefined {
  if (elementIds?.length) {
    const cards = cardsOn(drawn, elementIds, model)
    return 'refusal' in cards ? cards : expandRect(unionRects(cards)!, CROP_MARGIN)
  }
  if (
    typeof x === 'number' &&
    typeof y === 'number' &&
    typeof width === 'number' &&
    typeof height === 'number'
  ) {
    return { x, y, width, height }
  }
  return unionRects([
    ...everyCard(drawn, model),
    // A line may bend around the outermost cards.
    ...[...routesOf(drawn).values()].flatMap(({ waypoints }) => waypoints.map(rectAt)),
    ...(drawn.kind === 'layer7' ? [canvasRect(drawn)] : []),
  ])
}

/** Cut down, so that a picture never has more pixels than were asked for. */
function ratioFor({ width, height }: Rect, maxPixels: number): number {
  const ratio = Math.min(2, Math.sqrt(maxPixels / (width * height)))
  return clamp(Math.floor(ratio * 100) / 100, 0.05, 2)
}

function picture(png: Uint8Array, said: object): AgentAnswer {
  return {
    ok: true,
    content: [
      { type: 'image', data: base64Of(png), mimeType: 'image/png' },
      { type: 'text', text: JSON.stringify(said, null, 2) },
    ],
  }
}
