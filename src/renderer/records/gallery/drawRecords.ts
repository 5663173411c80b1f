import { drawSamples } from '#renderer/kit/gallery/drawSamples.tsx'

import * as aspects from './AspectSamples.tsx'
import * as blocks from './BlockSamples.tsx'
import * as citations from './CitationSamples.tsx'
import * as comments from './CommentSamples.tsx'
import * as findings from './FindingSamples.tsx'

drawSamples(new Map(Object.entries({ ...aspects, ...blocks, ...citations, ...comments, ...findings })))
