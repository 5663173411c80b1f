/*
 * Hands the exports of the samples module to the gallery, keyed by export name.
 */
import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as connection from './ConnectionSamples.tsx'

drawSamples(new Map(Object.entries(connection)))
