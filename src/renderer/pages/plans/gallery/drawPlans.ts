import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as times from './TimeSamples.tsx'

drawSamples(new Map(Object.entries(times)))
