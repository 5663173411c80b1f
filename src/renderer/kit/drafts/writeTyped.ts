let isOver = false

/**
 * Hands on what a person typed. Where others have changed the value since the typing began, each change made by that
 * says so: where work is shared, the person is asked which of both holds.
 */
export function writeTyped<Answer>(hasMoved: boolean, write: () => Answer): Answer {
  isOver = hasMoved
  try {
    return write()
  } finally {
    isOver = false
  }
}

/** Whether what is written now replaces a newer value than the person began with. */
export const isTypedOverNewer = (): boolean => isOver
