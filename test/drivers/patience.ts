/** How long any test waits for something before it gives up. A busy machine may take its time; what hangs is still found. */
export const PATIENCE_MS = 60_000
