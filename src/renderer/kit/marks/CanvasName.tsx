import './canvasName.css'

/** A name on a canvas: it breaks only where a person would, a word too long for its line after a syllable. */
export function CanvasName({ text }: { text: string }) {
  const pieces = canvasNamePieces(text)
  return (
    <span className="kit-name">
      {pieces.map((piece, at) =>
        isWord(piece) ? (
          <span key={at} className="kit-name__word">
            {piece.length > SHORT_WORD && piece.length < NO_WORD ? <LongWord word={piece} /> : piece}
          </span>
        ) : (
          piece
        ),
      )}
    </span>
  )
}

/** Runs of white space, and the words between them; a slash ends a word too. */
function canvasNamePieces(text: string): string[] {
  return text.split(/(\s+)|(?<=\/)(?=\S)/).filter(Boolean)
}

/** Every card has room for so many letters in a line. */
const SHORT_WORD = 10
/** Letters without end have no syllables, and looking for these would take minutes. */
const NO_WORD = 200
/**
 * How a syllable begins within a word, about right in all our languages. Browsers know it better, but not every one
 * does, and none knows in which language a name is written.
 */
const SYLLABLE =
  /(?<=[aeiouyäöü]\p{L}*)(?<=\p{L}{2})(?:sch[lmnrw]?|s[pt]r?|[cpt]h|ck|p[lr]|tr|[b-df-hj-np-tv-xzß])(?=[aeiouyäöü]\p{L}{2})/giu

function LongWord({ word }: { word: string }) {
  const parts = word.replace(SYLLABLE, '\n$&').split('\n')
  return parts.map((part, i) => (
    <span key={i} className="kit-name__part">
      {part}
    </span>
  ))
}

const isWord = (piece: string) => piece.trim() !== ''
