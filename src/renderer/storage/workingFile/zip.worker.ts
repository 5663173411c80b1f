import { zipSync } from 'fflate'

import type { ZipAsked } from './zipBesidePage.ts'

addEventListener('message', ({ data: asked }: MessageEvent<ZipAsked>) => postMessage(zipSync(...asked)))
