/*
 * Hands every exported dialog and picture sample to `drawSamples` by name.
 */
import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as dialogs from './DialogSamples.tsx'
import * as pictures from './PictureSamples.tsx'

drawSamples(new Map(Object.entries({ ...dialogs, ...pictures })))
