import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as editorSamples from './editorSamples.tsx'

drawSamples(new Map(Object.entries(editorSamples)))
