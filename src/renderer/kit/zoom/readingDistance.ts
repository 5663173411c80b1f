const LABEL_WORDS_FROM = 0.5
/** On a board with many lines their labels would cover it sooner. */
export const DENSE_LABEL_WORDS_FROM = 0.9

const FAR_BELOW = 0.7
const MIDDLE_TO = 1.2

export interface ReadingMarks {
  readonly 'data-distance': 'far' | 'middle' | 'near'
  readonly 'data-labels': 'numbers' | 'words'
  readonly '--canvas-zoom': string
}

/** How near the reader is to a canvas, for its styles: they keep letters readable and leave out detail. */
export function canvasZoomProps(zoom: number, wordsFrom = LABEL_WORDS_FROM, scale = 1): ReadingMarks {
  const reading = zoom / scale
  const distance = reading < FAR_BELOW ? 'far' : reading <= MIDDLE_TO ? 'middle' : 'near'
  return {
    'data-distance': distance,
    'data-labels': reading < wordsFrom ? 'numbers' : 'words',
    '--canvas-zoom': String(Math.min(reading, 1)),
  }
}
