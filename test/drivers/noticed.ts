import type { Page } from 'playwright-core'

/** Does what a notice tells of, and sees it: it goes by itself, on a busy machine before the press is answered. */
export async function noticed(page: Page, words: string, act: () => Promise<unknown>): Promise<void> {
  await Promise.all([page.getByText(words).first().waitFor(), act()])
}
