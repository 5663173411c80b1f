import './canvasName.css'
import type { ReactNode } from 'react'

/** A name on a canvas: it breaks only where a person would, and a word too long for its line ends in an ellipsis. */
export function CanvasName({ text, after }: { text: string; after?: ReactNode }) {
  const pieces = canvasNamePieces(text)
  const last = pieces.findLastIndex(isWord)
  return (
    <span className="kit-name">
      {pieces.map((piece, at) =>
        isWord(piece) ? (
          <span key={at} className="kit-name__word">
            {piece}
            {at === last && after}
          </span>
        ) : (
          piece
        ),
      )}
      {last < 0 && after}
    </span>
  )
}

/** Runs of white space, and the words between them; a slash ends a word too. */
function canvasNamePieces(text: string): string[] {
  return text.split(/(\s+)|(?<=\/)(?=\S)/).filter(Boolean)
}

const isWord = (piece: string) => piece.trim() !== ''
