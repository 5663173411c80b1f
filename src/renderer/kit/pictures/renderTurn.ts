import { oneByOne } from '#shared/oneByOne.ts'

const inTurn = oneByOne()

/**
 * Runs one render at a time for the whole page: each dresses what is on the screen, and would photograph the dress of
 * another. One that nobody waits for any more when its turn comes is passed over.
 */
export function renderTurn<Made>(render: () => Promise<Made>): Promise<Made>
export function renderTurn<Made>(
  render: () => Promise<Made>,
  overtaken: (() => boolean) | undefined,
): Promise<Made | undefined>
export function renderTurn<Made>(
  render: () => Promise<Made>,
  overtaken?: () => boolean,
): Promise<Made | undefined> {
  return inTurn(async () => (overtaken?.() ? undefined : render()))
}
