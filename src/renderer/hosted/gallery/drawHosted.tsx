/*
 * Registers the hosted words first, then draws the exports of three sample modules, keyed by the
 * name of each export.
 */
import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import { registerHostedStrings } from '../words/hostedWords.ts'
import * as connectSamples from './connectSamples.tsx'
import * as learningSamples from './learningSamples.tsx'
import * as workSamples from './workSamples.tsx'

registerHostedStrings()
drawSamples(new Map(Object.entries({ ...connectSamples, ...learningSamples, ...workSamples })))
