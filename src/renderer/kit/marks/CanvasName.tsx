import './canvasName.css'

/** A name on a canvas: it breaks only where a person would, a word too long for its line after a syllable. */
export function CanvasName({ text }: { text: string }) {
  const pieces = canvasNamePieces(text)
  return (
    <span className="kit-name">
      {pieces.map((piece, at) =>
        isWord(piece) ? (
          <span key={at} className="kit-name__word">
            <Word text={piece} />
          </span>
        ) : (
          piece
        ),
      )}
    </span>
  )
}

/**
 * A name in a small box of a few lines. A word that breaks may begin in the line of the one before it, so that only
 * those break that are too long for a line of their own.
 */
export function RunningName({ text }: { text: string }) {
  return canvasNamePieces(text).map((piece, at) =>
    piece.length > LINE_OF_A_BOX ? <Word key={at} text={piece} /> : piece,
  )
}

/** Runs of white space, and the words between them; a slash ends a word too. */
function canvasNamePieces(text: string): string[] {
  return text.split(/(\s+)|(?<=\/)(?=\S)/).filter(Boolean)
}

/** Every card has room for so many letters in a line. */
const SHORT_WORD = 10
const LINE_OF_A_BOX = 11
/** Letters without end have no syllables, and looking for these would take minutes. */
const NO_WORD = 200
/**
 * How a syllable begins within a word, about right in all our languages. Browsers know it better, but not every one
 * does, and none knows in which language a name is written.
 */
const SYLLABLE =
  /(?<=[aeiouyäöü]\p{L}*)(?<=\p{L}{2})(?:sch[lmnrw]?|s[pt]r?|[cpt]h|ck|p[lr]|tr|[b-df-hj-np-tv-xzß])(?=[aeiouyäöü]\p{L}{2})/giu

function Word({ text }: { text: string }) {
  if (text.length <= SHORT_WORD || text.length >= NO_WORD) return text
  const parts = text.replace(SYLLABLE, '\n$&').split('\n')
  return parts.map((part, i) => (
    <span key={i} className="kit-name__part">
      {part}
    </span>
  ))
}

const isWord = (piece: string) => piece.trim() !== ''
