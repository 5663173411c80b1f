import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as posterSamples from './posterSamples.tsx'

drawSamples(new Map(Object.entries(posterSamples)))
