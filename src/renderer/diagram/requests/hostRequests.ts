/** What the screen around a board editor asks of it. Each nonce is a request of its own, for the same thing too. */
export interface HostRequests {
  readonly focus?: FocusRequest | undefined
  /** What was asked for is shown on a board. The page of another view says so itself. */
  onShown?(): void
}

export interface FocusRequest {
  readonly id: string
  readonly nonce: number
  /** A line at the element, to select in its place. */
  readonly line?: string | undefined
  /** A field of the inspector to write in. */
  readonly field?: string | undefined
  /** The view on which to show it; absent is any that does. */
  readonly view?: string | undefined
  /** The keyboard goes on at the card. */
  readonly takesKeys?: boolean | undefined
}

export function isNewRequest(
  seen: Pick<FocusRequest, 'id' | 'nonce'> | undefined,
  asked: Pick<FocusRequest, 'id' | 'nonce'> | undefined,
): boolean {
  return asked !== undefined && (seen?.id !== asked.id || seen.nonce !== asked.nonce)
}
