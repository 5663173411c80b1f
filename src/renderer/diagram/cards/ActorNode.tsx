import './actorFigure.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { StickmanGlyph } from '../palette/glyphs.tsx'
import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'
import { CardShell } from './CardShell.tsx'
import { resolveAccent } from './elementColour.ts'

/** A person or a group of people. */
export function ActorNode({ data, selected }: CardProps) {
  if (data.element.shapeVariant !== 'figure') {
    return <BoardTile data={data} selected={selected} shape="actor" />
  }
  const { element, readOnly, showLifecycle, phase, resizeLimits } = data
  return (
    <CardShell
      element={element}
      phase={phase}
      selected={selected}
      readOnly={readOnly}
      showLifecycle={showLifecycle}
      resizeLimits={resizeLimits}
    >
      <div className="bk-figure">
        <Stickman colour={resolveAccent(element, undefined)} />
        <span className="bk-figure__name" title={element.name}>
          {element.name}
        </span>
      </div>
    </CardShell>
  )
}

function Stickman({ colour }: { colour: string | undefined }) {
  const { t } = useStrings()
  return (
    <span role="img" aria-label={t('node.actorFigure')} style={{ color: colour }}>
      <StickmanGlyph size={34} />
    </span>
  )
}
