import type { Kinds } from './kinds.ts'

export interface WindowRequests {
  isFullScreen(): Promise<boolean>
}

export interface WindowMessages {
  fullScreen: [full: boolean]
}

export const WINDOW_KINDS: Kinds<WindowRequests> = { isFullScreen: 'request' }
