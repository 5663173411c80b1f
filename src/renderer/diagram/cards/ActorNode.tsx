/*
 * Draws an actor in one of two ways: as the common tile, or as a stick figure with the name below
 * it in the markup. The figure has no `Card` to mark its state, so it asks `CardShell` for the
 * ring and the fading.
 */
import './actorFigure.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { StickmanGlyph } from '../palette/glyphs.tsx'
import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'
import { CardShell } from './CardShell.tsx'
import { resolveAccent } from './elementColour.ts'
import { lifecycleWord } from './lifecycleWord.tsx'

/** A person or a group of people. */
export function ActorNode({ data, selected }: CardProps) {
  const { t } = useStrings()
  // An actor without a variant gets the tile too.
  if (data.element.shapeVariant !== 'figure') {
    return <BoardTile data={data} selected={selected} shape="actor" />
  }
  const { element, showLifecycle, phase } = data
  // False when the board hides lifecycles, and then no corner is drawn. The word stands beside the
  // shell, not in it.
  const word = showLifecycle && lifecycleWord(phase, t)
  return (
    <>
      <CardShell data={data} selected={selected} ring fades>
        <div className="bk-figure">
          <Stickman colour={resolveAccent(element, undefined)} />
          <span className="bk-figure__name" title={element.name}>
            {element.name}
          </span>
        </div>
      </CardShell>
      {word && <span className="bk-tile__corner bk-figure__word">{word}</span>}
    </>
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
