/** What the search weighs against each other, in units of the length of lines. */
export const COSTS = {
  bend: 130,
  crossing: 400,
  /** A card, or a group of others, on the straight way of a line. */
  inTheWay: 1300,
  againstFlow: 40,
  againstAskedFlow: 2000,
  /** Two cards of one side that want the same place there. */
  samePlaceBeside: 650,
  /** For each card, where the board is twice as large as it could be. */
  scale: 400,
  /** So that free cells come last. */
  fromCorner: 0.02,
} as const
