const FOLDS = ['activity', 'agent', 'help', 'size', 'forward', 'status'] as const

export type RowOneFold = (typeof FOLDS)[number]

/** What row one folds away, in this order. A word that is worth a look never folds. */
export function rowOneFolds(calm: boolean): readonly RowOneFold[] {
  return calm ? FOLDS : FOLDS.filter((part) => part !== 'status')
}
