/** Runs a save, and tells how it ended. */
export async function handOver(
  save: () => Promise<unknown>,
  told: {
    saved(): void
    cancelled?(): void
    failed(cause: unknown): void
  },
): Promise<void> {
  let outcome: unknown
  try {
    outcome = await save()
  } catch (cause) {
    told.failed(cause)
    return
  }
  if (outcome === 'cancelled') told.cancelled?.()
  else told.saved()
}
