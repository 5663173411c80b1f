import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as editorSamples from './editorSamples.tsx'
import * as viewerSamples from './viewerSamples.tsx'

drawSamples(new Map(Object.entries({ ...editorSamples, ...viewerSamples })))
