import type { Look } from '#shared/windowGrounds.ts'

import { type ColourToken, type Colours, DARK, LIGHT, SCALE, type ScaleToken } from './tokens.ts'

/** Colours that the open source derives from an accent of its own, laid over ours. */
export type AccentShades = Readonly<Partial<Record<Look, Readonly<Partial<Colours>>>>>

const TABLES: Readonly<Record<Look, Colours>> = { light: LIGHT, dark: DARK }

const RESOLVED: Readonly<Record<Look, Colours>> = { light: resolved(LIGHT), dark: resolved(DARK) }

export function tokenVar(name: ScaleToken | ColourToken): string {
  return `var(--${name})`
}

/** Every token as a style variable. What stands for another token stays a reference. */
export function tokenVariables(look: Look, shades?: AccentShades): Record<string, string> {
  const tokens = { ...SCALE, ...TABLES[look], ...shades?.[look] }
  return Object.fromEntries(Object.entries(tokens).map(([name, value]) => [`--${name}`, value]))
}

/** The plain colours of a look, for what cannot follow a style variable: bitmaps, other editors, contrast. */
export function coloursOf(look: Look, shades?: AccentShades): Colours {
  const own = shades?.[look]
  return own ? resolved({ ...TABLES[look], ...own }) : RESOLVED[look]
}

/** The plain colours that a theme draws with. */
export function tokensOf(theme: {
  readonly palette: { readonly mode: Look }
  readonly tokens?: { readonly colours: Colours }
}): Colours {
  return theme.tokens?.colours ?? coloursOf(theme.palette.mode)
}

/** The pixels of a token that is one length, at the normal text size. */
export function px(name: ScaleToken): number {
  const value = plain(SCALE, SCALE[name])
  return Number.parseFloat(value) * (value.endsWith('rem') ? 16 : 1)
}

/** How much larger than normal the person reads. */
export function textScale(): number {
  const percent = Number(document.documentElement.dataset['textSize'])
  return percent > 0 ? percent / 100 : 1
}

function resolved(colours: Colours): Colours {
  const entries = Object.entries(colours).map(([name, value]) => [name, plain(colours, value)])
  return Object.fromEntries(entries) as Colours
}

function plain(table: Readonly<Record<string, string>>, value: string): string {
  const next = table[/^var\(--([\w-]+)\)$/.exec(value)?.[1] ?? '']
  return next === undefined ? value : plain(table, next)
}
