import './chartLines.css'
import { memo } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { arrowAt, Line } from '#renderer/kit/lines/Line.tsx'
import { LineLabel } from '#renderer/kit/lines/LineLabel.tsx'
import type { ChartLine } from '#renderer/model/organisation/chartLines.ts'

import { useChartDrawing } from '../chartDrawing.ts'
import { tagPlaces } from '../connectors/tagPlaces.ts'
import { type Routed, useRoutedLines } from '../connectors/useRoutedLines.ts'
import { lineLook, lineWords } from './lineWords.ts'

interface ChartLinesProps {
  readonly stage: HTMLElement | null
  readonly lines: readonly ChartLine[]
}

/** How wide a letter of a tag is about, and what stands beside its words. */
const LETTER = 6
const PADDING = 12
const HEIGHT = 18

/** Who reports to whom, over the boxes. */
export function ChartLines({ stage, lines }: ChartLinesProps) {
  return <RoutedLines {...useRoutedLines(stage, lines)} />
}

/** Drawn again only when a line takes another way. */
const RoutedLines = memo(function RoutedLines({ lines, boxes }: Routed) {
  const { t } = useStrings()
  const { here } = useChartDrawing()
  const tagged = lines.flatMap(({ key, line, points, foldedIn }) => {
    const words = lineWords(line, foldedIn, here.name, t)
    return words ? [{ key, words, points, width: words.length * LETTER + PADDING, height: HEIGHT }] : []
  })
  const places = tagPlaces(tagged, boxes)
  return (
    <>
      <svg className="chart__lines" aria-hidden>
        {lines.map(({ key, line, points, foldedIn }) => (
          <Line
            key={key}
            className="chart__line"
            data-look={lineLook(line)}
            data-dotted={line.kind === 'dotted' ? '' : undefined}
            d={pathOf(points)}
            arrow={arrowAt(points.at(-2)!, points.at(-1)!)}
            title={foldedIn === undefined ? undefined : t('chart.lineFolded', { unit: here.name(foldedIn) })}
          />
        ))}
      </svg>
      {tagged.map(({ key, words }, at) => {
        // The colour of the line says the same.
        const place = places[at]
        return (
          place && (
            <LineLabel
              key={key}
              className="chart__tag"
              style={{ left: place.x, top: place.y }}
              words={words}
            />
          )
        )
      })}
    </>
  )
})

/** Drawn from where it arrives: dots of lines that end together then fall on each other, and never close to a solid one. */
function pathOf(points: readonly Point[]): string {
  return `M${points
    .toReversed()
    .map(({ x, y }) => `${x},${y}`)
    .join('L')}`
}
