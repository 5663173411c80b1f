import type { CSSProperties } from 'react'

import type { MarkKind } from '#renderer/kit/marks/drawnMarks.tsx'
import type { ColourToken } from '#renderer/kit/theme/tokens.ts'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { isNamedLens, type LensValue, type NamedLens, type SheetLens } from './lensValue.ts'

/** How a value is drawn wherever a sheet shows it: as a dot or a mark, in a meter, in the key, as a tile. */
export interface LensLook {
  readonly colour?: ColourToken
  /** Only an outline: neither a dot nor a swatch. */
  readonly hollow?: true
  /** The fill of a tile, and the ink on it where that is not the usual one. */
  readonly tile?: ColourToken
  readonly ink?: ColourToken
  /** Drawn in place of a dot. */
  readonly mark?: MarkKind
  /** Somebody has to do something about it, so the key begins with it. */
  readonly flag?: true
}

interface NamedLook extends LensLook {
  readonly word: string
}

/** What is as it should be stays plain, so that the colours lead to what needs somebody. */
const NAMED: Readonly<Record<NamedLens, Readonly<Record<string, NamedLook>>>> = {
  coveredBy: {
    apps: {
      word: 'sheet.lens.covered.apps',
      colour: 'cov-apps',
      tile: 'cov-apps-soft',
      mark: 'cov-apps',
    },
    moving: {
      word: 'sheet.lens.covered.moving',
      colour: 'cov-moving',
      tile: 'looking-soft',
      mark: 'cov-moving',
    },
    people: {
      word: 'sheet.lens.covered.people',
      colour: 'cov-people',
      tile: 'cov-people-soft',
      mark: 'cov-people',
    },
    none: {
      word: 'sheet.lens.covered.none',
      colour: 'cov-none',
      tile: 'cov-none-soft',
      mark: 'cov-none',
      flag: true,
    },
  },
  who: {
    held: { word: 'sheet.lens.who.held', colour: 'line-strong' },
    nobody: { word: 'sheet.lens.who.nobody', colour: 'cov-none', tile: 'cov-none-soft', flag: true },
  },
  domains: {
    taken: { word: 'sheet.lens.domains.taken', colour: 'ok', tile: 'ok-soft' },
    handed: { word: 'sheet.lens.domains.handed', colour: 'warn', tile: 'warn-soft', flag: true },
    none: { word: 'sheet.lens.domains.none', colour: 'line-strong', hollow: true },
  },
  lifecycle: {
    planned: { word: 'lifecycle.planned', colour: 'life-planned', tile: 'life-planned-soft' },
    live: { word: 'lifecycle.live', colour: 'life-live' },
    retiring: {
      word: 'lifecycle.retiring',
      colour: 'life-retiring',
      tile: 'life-retiring-soft',
      flag: true,
    },
    retired: { word: 'lifecycle.retired', colour: 'life-gone', tile: 'life-gone-soft' },
  },
  retiring: {
    retiring: {
      word: 'sheet.lens.retiring.retiring',
      colour: 'cov-moving',
      tile: 'looking-soft',
      flag: true,
    },
    not: { word: 'sheet.lens.retiring.not', colour: 'line-strong' },
  },
}

const HEAT: readonly LensLook[] = [
  { colour: 'heat-1', tile: 'heat-1', ink: 'on-heat-1' },
  { colour: 'heat-2', tile: 'heat-2', ink: 'on-heat-2' },
  { colour: 'heat-3', tile: 'heat-3', ink: 'on-heat-3' },
  { colour: 'heat-4', tile: 'heat-4', ink: 'on-heat-4' },
  { colour: 'heat-5', tile: 'heat-5', ink: 'on-heat-5' },
]
const UNRATED: LensLook = { colour: 'line-strong', hollow: true }

type Shown = Pick<LensValue, 'heat' | 'value'>

export function lookOf(lens: SheetLens, { value, heat = 0 }: Shown): LensLook {
  return isNamedLens(lens) ? (NAMED[lens][value] ?? {}) : (HEAT[heat - 1] ?? UNRATED)
}

export function valueWord(lens: SheetLens, value: string, t: Translate): string {
  if (!isNamedLens(lens)) return value === 'unrated' ? t('sheet.lens.unrated') : value
  const word = NAMED[lens][value]?.word
  return word ? t(word) : value
}

/** The variables by which a tile, and its sample in the key, is filled. */
export function tileFill({ tile, ink }: LensLook): CSSProperties {
  return {
    ...(tile && { '--tile': tokenVar(tile) }),
    ...(ink && { '--on-tile': tokenVar(ink) }),
  } as CSSProperties
}
