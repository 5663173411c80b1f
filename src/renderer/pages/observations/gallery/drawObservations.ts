import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as pictures from './PictureSamples.tsx'

drawSamples(new Map(Object.entries(pictures)))
