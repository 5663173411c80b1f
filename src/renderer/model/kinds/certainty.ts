/*
 * Takes the type from the shared list, so both change together.
 */
import { CERTAINTIES } from '#shared/vocabulary.ts'

export type Certainty = (typeof CERTAINTIES)[number]
