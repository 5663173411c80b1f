/** Runs a save, and tells how it ended. */
export async function handOver<Saved>(
  save: () => Promise<Saved>,
  told: {
    /** With what the save answered, which may be the name that the person gave the file. */
    saved(as: Exclude<Saved, 'cancelled'>): void
    cancelled?(): void
    failed(cause: unknown): void
  },
): Promise<void> {
  let outcome: Saved
  try {
    outcome = await save()
  } catch (cause) {
    told.failed(cause)
    return
  }
  if (outcome === 'cancelled') told.cancelled?.()
  else told.saved(outcome as Exclude<Saved, 'cancelled'>)
}
