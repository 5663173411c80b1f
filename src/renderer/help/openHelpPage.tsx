/*
 * Starts the help page: reads language and theme from the address, paints the colours, then
 * renders the app. The painting comes first so that the page has its colours before React draws
 * anything. From then on listeners repaint the root element when the system's scheme changes and
 * around printing.
 */
import { createRoot } from 'react-dom/client'

import { tokenVariables } from '#renderer/kit/theme/tokenVariables.ts'
import { readHelpAddress } from '#shared/places/helpAddress.ts'
import type { Look } from '#shared/windowGrounds.ts'
import { detectBrowserLanguage } from '#shared/words/languages.ts'

import { HelpApp } from './HelpApp.tsx'

export function openHelpPage(container = document.getElementById('help')): void {
  // Without the element nothing is painted and no listener is added.
  if (!container) return
  const { language, theme } = readHelpAddress(location.search, location.hash)
  followLook(theme)
  createRoot(container).render(<HelpApp initial={language ?? detectBrowserLanguage(navigator.languages)} />)
}

/** Without a look of its own that of the system. Paper is white. */
function followLook(own?: Look): void {
  const dark = matchMedia('(prefers-color-scheme: dark)')
  // Reads the system's scheme anew at each call, so one function serves the start, a change and
  // the return from printing.
  const paint = () => paintTokens(own ?? (dark.matches ? 'dark' : 'light'))
  dark.addEventListener('change', paint)
  addEventListener('beforeprint', () => paintTokens('light'))
  addEventListener('afterprint', paint)
  paint()
}

/**
 * Overwrites the variables by name and removes none, so each look has to supply the same names.
 */
function paintTokens(look: Look): void {
  const root = document.documentElement
  for (const [name, value] of Object.entries(tokenVariables(look))) root.style.setProperty(name, value)
  root.style.colorScheme = look
  root.dataset['mode'] = look
}
