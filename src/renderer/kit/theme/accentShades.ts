import type { Look } from '#shared/windowGrounds.ts'

import type { ColourToken } from './tokens.ts'
import { coloursOf } from './tokenVariables.ts'

/** Below this a colour has no hue to speak of. */
const LEAST_CHROMA = 0.03
/** In degrees: a hue so close to that of a status would read as the status. */
const STATUS_MARGIN = 15
/** The least contrast at which text reads. */
const TEXT = 4.5

const STATUS = ['ok', 'warn', 'bad', 'info'] as const
const GROUNDS = [
  'ground',
  'surface',
  'surface-2',
  'surface-raised',
  'canvas-ground',
  'card-surface',
] as const satisfies readonly ColourToken[]

/** From which lightness, and in which direction, the main shade of each look is searched. */
const MAIN: Readonly<Record<Look, { start: number; step: number; mostChroma: number }>> = {
  light: { start: 0.445, step: -0.01, mostChroma: 0.12 },
  dark: { start: 0.8, step: 0.01, mostChroma: 0.11 },
}

/** Lightness and chroma of the soft shades; the hue is the chosen one. */
const SOFT = {
  'accent-soft': { light: [0.93, 0.028], dark: [0.335, 0.05] },
  'selected-soft': { light: [0.925, 0.032], dark: [0.345, 0.05] },
  crosshair: { light: [0.955, 0.016], dark: [0.285, 0.032] },
  'editing-bar': { light: [0.93, 0.028], dark: [0.335, 0.05] },
  'raci-r': { light: [0.88, 0.035], dark: [0.37, 0.05] },
} as const satisfies Partial<Record<ColourToken, Record<Look, readonly [number, number]>>>

type Status = (typeof STATUS)[number]
type ShadeToken = 'accent' | 'selected-edge' | 'focus-ring' | 'progress-fill' | keyof typeof SOFT
type ShadeSet = Readonly<Record<ShadeToken, string>>

export type DerivedAccent =
  | { readonly ok: true; readonly shades: Readonly<Record<Look, ShadeSet>> }
  | { readonly ok: false; readonly why: 'not-a-colour' | 'no-hue' }
  | { readonly ok: false; readonly why: 'status-hue'; readonly status: Status }

/** Readable shades in the hue that a source chose, or why that colour cannot be an accent. */
export function deriveAccent(colour: string): DerivedAccent {
  const chosen = hexToOklch(colour)
  if (!chosen) return { ok: false, why: 'not-a-colour' }
  if (chosen.c < LEAST_CHROMA) return { ok: false, why: 'no-hue' }

  const status = statusNear(chosen.h)
  if (status) return { ok: false, why: 'status-hue', status }
  return {
    ok: true,
    shades: { light: shadesFor('light', chosen.h, chosen.c), dark: shadesFor('dark', chosen.h, chosen.c) },
  }
}

function shadesFor(look: Look, hue: number, chroma: number): ShadeSet {
  const main = mainShade(look, hue, chroma)
  const soft = (token: keyof typeof SOFT) => {
    const [l, c] = SOFT[token][look]
    return oklchToHex({ l, c, h: hue })
  }
  return {
    accent: main,
    'selected-edge': main,
    'focus-ring': main,
    'progress-fill': main,
    'accent-soft': soft('accent-soft'),
    'selected-soft': soft('selected-soft'),
    crosshair: soft('crosshair'),
    'editing-bar': soft('editing-bar'),
    'raci-r': soft('raci-r'),
  }
}

/** The first shade on which the ink of an accent reads, and which itself reads on every ground. */
function mainShade(look: Look, hue: number, chroma: number): string {
  const table = coloursOf(look)
  const { start, step, mostChroma } = MAIN[look]
  const beside = [table['on-accent'], ...GROUNDS.map((ground) => table[ground])]
  for (let l = start; l > 0.1 && l < 0.98; l += step) {
    const shade = oklchToHex({ l, c: Math.min(chroma, mostChroma), h: hue })
    if (beside.every((colour) => contrastRatio(shade, colour) >= TEXT)) return shade
  }
  return table.ink
}

function statusNear(hue: number): Status | undefined {
  return STATUS.find((status) =>
    [coloursOf('light'), coloursOf('dark')].some((table) => {
      const colour = hexToOklch(table[status])
      return colour && hueDistance(colour.h, hue) <= STATUS_MARGIN
    }),
  )
}

function hueDistance(one: number, other: number): number {
  const apart = Math.abs(one - other) % 360
  return Math.min(apart, 360 - apart)
}

type Channels = readonly [red: number, green: number, blue: number]

/** Lightness, chroma and hue in degrees: in this space equal steps look equal. */
interface Oklch {
  readonly l: number
  readonly c: number
  readonly h: number
}

/** The channels of a colour text, each from 0 to 1. */
export function parseHex(text: string): Channels | undefined {
  const digits = /^#([0-9a-f]{6}|[0-9a-f]{3})$/.exec(text.trim().toLowerCase())?.[1]
  if (!digits) return undefined
  const pairs = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits
  const channel = (at: number) => Number.parseInt(pairs.slice(at, at + 2), 16) / 255
  return [channel(0), channel(2), channel(4)]
}

export function contrastRatio(one: string, other: string): number {
  const [darker = 0, brighter = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b)
  return (brighter + 0.05) / (darker + 0.05)
}

function luminance(colour: string): number {
  const [red, green, blue] = (parseHex(colour) ?? [0, 0, 0]).map((value) => linear(value, 0.03928))
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!
}

function linear(value: number, threshold = 0.04045): number {
  return value <= threshold ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4
}

export function hexToOklch(text: string): Oklch | undefined {
  const channels = parseHex(text)
  if (!channels) return undefined
  const [red, green, blue] = [linear(channels[0]), linear(channels[1]), linear(channels[2])]
  const long = Math.cbrt(0.4122214708 * red + 0.5363325363 * green + 0.0514459929 * blue)
  const medium = Math.cbrt(0.2119034982 * red + 0.6806995451 * green + 0.1073969566 * blue)
  const short = Math.cbrt(0.0883024619 * red + 0.2817188376 * green + 0.6299787005 * blue)
  const a = 1.9779984951 * long - 2.428592205 * medium + 0.4505937099 * short
  const b = 0.0259040371 * long + 0.7827717662 * medium - 0.808675766 * short
  return {
    l: 0.2104542553 * long + 0.793617785 * medium - 0.0040720468 * short,
    c: Math.hypot(a, b),
    h: ((Math.atan2(b, a) * 180) / Math.PI + 360) % 360,
  }
}

/** A colour that no screen can show loses chroma until one can; its lightness and hue stay. */
export function oklchToHex({ l, c, h }: Oklch): string {
  let chroma = c
  let channels = linearChannels({ l, c: chroma, h })
  while (chroma > 0 && channels.some((value) => value < -0.0001 || value > 1.0001)) {
    chroma = Math.max(0, chroma - 0.002)
    channels = linearChannels({ l, c: chroma, h })
  }
  return `#${channels.map(hexPair).join('')}`
}

function linearChannels({ l, c, h }: Oklch): Channels {
  const angle = (h * Math.PI) / 180
  const [a, b] = [c * Math.cos(angle), c * Math.sin(angle)]
  const long = (l + 0.3963377774 * a + 0.2158037573 * b) ** 3
  const medium = (l - 0.1055613458 * a - 0.0638541728 * b) ** 3
  const short = (l - 0.0894841775 * a - 1.291485548 * b) ** 3
  return [
    4.0767416621 * long - 3.3077115913 * medium + 0.2309699292 * short,
    -1.2684380046 * long + 2.6097574011 * medium - 0.3413193965 * short,
    -0.0041960863 * long - 0.7034186147 * medium + 1.707614701 * short,
  ]
}

function hexPair(value: number): string {
  const shown = value <= 0.0031308 ? Math.max(0, value) * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055
  return Math.round(Math.min(1, shown) * 255)
    .toString(16)
    .padStart(2, '0')
}
