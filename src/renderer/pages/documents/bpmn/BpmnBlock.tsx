/*
 * Turns the text of a process diagram into an SVG picture, or into a failure notice when it can't
 * be read. The reader's result carries either a drawing or a refusal, and that choice decides
 * which of the two is rendered. The drawing's bounds become the view box, so shapes and edges keep
 * the coordinates they have in the file. Shapes are rendered first and edges after them, which
 * puts the lines on top of the filled shapes.
 */
import { useId, useMemo } from 'react'

import { expandRect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { BlockFailure } from '../viewer/BlockFailure.tsx'
import type { BpmnDrawing } from './bpmnDrawing.ts'
import { EdgeView } from './BpmnEdge.tsx'
import { ShapeView } from './BpmnShape.tsx'
import { PAPER } from './glyphs.tsx'
import { type BpmnRefusal, readBpmn } from './readBpmn.ts'

/**
 * The bounds follow the geometry and not the thickness of its strokes; this margin keeps outlines
 * at the very edge from being cut off.
 */
const PADDING = 12

/**
 * Being a full record, it fails to compile when a refusal is added without its text.
 */
const WHY: Readonly<Record<BpmnRefusal, string>> = {
  'bpmn.malformed': 'doc.bpmnMalformed',
  'bpmn.noDiagram': 'doc.bpmnNoDiagram',
  'bpmn.notBpmn': 'doc.bpmnNotBpmn',
}

/** A process that was drawn in a modelling tool, within a text. */
export function BpmnBlock({ body }: { body: string }) {
  const { t } = useStrings()
  // Parsing and layout run again only when the text changes, not at each render.
  const reading = useMemo(() => readBpmn(body), [body])
  if (reading.ok) return <Drawing drawing={reading.drawing} label={t('doc.bpmnDiagram')} />
  return <BlockFailure title="doc.bpmnFailed" reason={t(WHY[reading.refusal])} body={body} />
}

function Drawing({ drawing, label }: { drawing: BpmnDrawing; label: string }) {
  const id = useId()
  // Several drawings on one page each keep their own.
  const heads = { filled: `${id}-filled`, open: `${id}-open` }
  const { x, y, width, height } = expandRect(drawing.bounds, PADDING)
  return (
    <svg
      className="md-bpmn"
      role="img"
      aria-label={label}
      viewBox={`${x} ${y} ${width} ${height}`}
      width={width}
      fill="none"
      stroke="currentColor"
      strokeWidth={1.5}
      fontSize={12}
    >
      <defs>
        {[
          { head: heads.filled, fill: 'currentColor', strokeWidth: 0 },
          { head: heads.open, fill: PAPER, strokeWidth: 1.2 },
        ].map(({ head, ...look }) => (
          <marker
            key={head}
            id={head}
            viewBox="0 0 10 10"
            refX={9}
            refY={5}
            markerWidth={8}
            markerHeight={8}
            markerUnits="userSpaceOnUse"
            orient="auto"
          >
            <path d="M1 1L9 5L1 9z" {...look} />
          </marker>
        ))}
      </defs>
      {drawing.shapes.map((shape, index) => (
        <ShapeView key={index} shape={shape} />
      ))}
      {drawing.edges.map((edge, index) => (
        <EdgeView key={index} edge={edge} heads={heads} />
      ))}
    </svg>
  )
}
