/*
 * Draws the frame of an application as a zone with a head, and four rims as separate elements over
 * its sides. The zone takes its edge from the accent of the element, and its head also carries the
 * icon, the kind and, where the board shows it, the lifecycle. An empty frame gets a placeholder
 * inside.
 */
import './applicationBoundary.css'
import type { CSSProperties } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { CanvasName } from '#renderer/kit/marks/CanvasName.tsx'

import type { CardProps } from './boardCard.ts'
import { CardShell } from './CardShell.tsx'
import { resolveAccent } from './elementColour.ts'
import { EmptyBoundary } from './EmptyBoundary.tsx'
import { lifecycleWord } from './lifecycleWord.tsx'
import { NodeIcon } from './NodeIcon.tsx'
import { Zone } from './Zone.tsx'

/**
 * Each side becomes the `data-side` and the test id of one rim.
 */
const RIM_SIDES = ['top', 'right', 'bottom', 'left']

/** The application that a container board is about, around its containers. It is held by its head and its rims. */
export function ApplicationBoundaryNode({ data, selected }: CardProps) {
  const { t } = useStrings()
  const { element, showLifecycle, phase, c4Empty } = data
  // Without an accent the property is left out altogether, so `--zone-edge` is not overridden
  // here.
  const accent = resolveAccent(element, undefined)
  // With `resizable` off the shell offers no resizer, even when the frame is selected and the
  // board can be edited.
  return (
    <CardShell data={data} selected={selected} fades resizable={false}>
      <Zone
        kind="boundary"
        className="bk-boundary"
        data-testid="boundary-fill"
        data-selected={selected || undefined}
        style={accent ? ({ '--zone-edge': accent } as CSSProperties) : undefined}
        name={element.name}
        nameAs={<CanvasName text={element.name} />}
        headProps={{ 'data-testid': 'boundary-title' }}
        aside={
          <>
            <NodeIcon element={element} small={16} />
            <span>[{t('c4.application')}]</span>
            {showLifecycle && lifecycleWord(phase, t)}
          </>
        }
      >
        {c4Empty && <EmptyBoundary name={element.name} />}
      </Zone>
      {RIM_SIDES.map((side) => (
        <div key={side} className="bk-boundary__rim" data-side={side} data-testid={`boundary-rim-${side}`} />
      ))}
    </CardShell>
  )
}
