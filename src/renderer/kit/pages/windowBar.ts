import './windowBar.css'

/** Every bar at the top of the window carries it: it leaves room for the window's own buttons, and moves the window. */
export const WINDOW_BAR = 'kit-window-bar'

/** A surface over the whole window carries it, so that only a bar of its own moves the window. */
export const WINDOW_COVER = 'kit-window-cover'
