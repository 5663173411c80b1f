import { drawSample } from '#renderer/kit/gallery/drawSample.tsx'

import * as citations from './CitationSamples.tsx'
import * as comments from './CommentSamples.tsx'

drawSample([citations, comments])
