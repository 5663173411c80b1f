import type { Link } from '#desktop/messages.ts'

import { desktopBridge } from './desktopBridge.ts'

/** In the scope that the host runs this script in, before the page's own scripts. */
declare const link: Link

Object.defineProperty(globalThis, 'desktop', { value: desktopBridge(link), enumerable: true })
