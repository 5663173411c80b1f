export type Look = 'light' | 'dark'

/** The host paints a window with these before its page has drawn anything, so both must be the same colour. */
export const WINDOW_GROUNDS: Readonly<Record<Look, string>> = { light: '#f6f3ef', dark: '#0c151d' }
