/** The learning guide keeps its card clear of what carries these. */
export const guideMarks = {
  panel: { 'data-guide-panel': '' },
  bar: { 'data-guide-bar': '' },
} as const
