import type { Point } from '#renderer/geometry/rectangles.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { PosterCamera } from '../camera/usePosterCamera.ts'
import type { PosterPage } from '../posterPage.ts'
import type { PosterDesign } from '../posterTypes.ts'

/** A drawn poster that is designed, as it is at the moment. */
export interface PosterGround {
  readonly stage: HTMLElement
  readonly camera: PosterCamera
  readonly sheet: StoredDiagram
  readonly laidOut: LaidOutSheet
  readonly page: PosterPage
  readonly design: PosterDesign
  /** Says what happened. */
  say(words: string): void
  readonly t: Translate
}

export type ReadGround = () => PosterGround

/**
 * What a pressed pointer does once it moves. While it lasts, only what is dragged is written to, without laying the
 * poster out; the model changes once, at the end.
 */
export interface PosterGesture {
  /** How far it is from where it was pressed, in poster units. */
  move(
    by: Point,
    pointer: { readonly altKey: boolean } & Readonly<Record<'clientX' | 'clientY', number>>,
  ): void
  finish(): void
  /** Leaves no trace. */
  cancel(): void
}

/** On what is moved at the moment. */
export const MOVING = 'data-moving'
/** On what would take a dragged tile. */
export const OVER = 'data-over'
