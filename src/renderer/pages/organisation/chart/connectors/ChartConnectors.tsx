/*
 * Turns the measured places of the drawn boxes into the text of one SVG path. When useRemeasure
 * calls back with the stage, connectorsOn reads the owner and children of each group from the DOM
 * and joins their lines. Setting the state then redraws the path, which is empty until the first
 * measuring.
 */
import { useState } from 'react'

import type { GroupShape } from '../tree/groupShape.ts'
import { boxesOn, measurer } from './measuredBoxes.ts'
import { treeConnectors } from './treeConnectors.ts'
import { useRemeasure } from './useRemeasure.ts'

interface ChartConnectorsProps {
  readonly stage: HTMLElement | null
}

/** The lines that say where each unit sits, under the boxes. */
export function ChartConnectors({ stage }: ChartConnectorsProps) {
  const [path, setPath] = useState('')
  useRemeasure(stage, (drawn) => setPath(connectorsOn(drawn)))
  return (
    <svg className="chart__connectors" aria-hidden>
      <path d={path} />
    </svg>
  )
}

function connectorsOn(stage: HTMLElement): string {
  const rectOf = measurer(stage)
  const boxes = boxesOn(stage)
  return Array.from(stage.querySelectorAll<HTMLElement>('.chart__under'), (group) => {
    const { owner = '', shape } = group.dataset
    const box = boxes.get(owner)
    const rect = box && rectOf(box)
    const children = Array.from(group.children, ({ firstElementChild: child }) => child && rectOf(child))
    // A group whose owner has no shown box adds nothing to the path.
    return rect
      ? treeConnectors(
          rect,
          children.filter((child) => child != null),
          shape as GroupShape,
        )
      : ''
  }).join('')
}
