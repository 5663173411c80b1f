import { recordIn } from '#shared/files/jsonRecord.ts'
import type { WelcomeFrame } from '#shared/protocol/frames.ts'
import { isWelcome } from '#shared/protocol/isWelcome.ts'
import { welcomeFrame } from '#shared/protocol/serverFrame.ts'

import { typedAddress } from './typedAddress.ts'

const servedBy = () => document.querySelector<HTMLMetaElement>('meta[name="tolmar-environment"]')

/** The server that this very page came from. */
export function servedEnvironment(): string | undefined {
  const element = servedBy()
  return element ? typedAddress(element.content.trim() || location.origin) : undefined
}

/** The greeting that came with the page, which saves asking for one. */
export function servedWelcome(origin: string): WelcomeFrame | undefined {
  if (servedEnvironment() !== origin) return undefined
  const welcome = recordIn(document.getElementById('tolmar-welcome')?.textContent ?? undefined)
  return isWelcome(welcome) && typeof welcome['generation'] === 'number' ? welcomeFrame(welcome) : undefined
}

/** Where the server has the drawing editor. */
export function servedDrawingOrigin(): string | undefined {
  const address = servedBy()?.dataset['drawingOrigin']?.trim()
  return address ? typedAddress(address) : undefined
}
