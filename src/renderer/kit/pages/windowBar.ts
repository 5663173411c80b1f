import './windowBar.css'

/** Every bar at the top of the window carries it: it leaves room for the window's own buttons, and moves the window. */
export const WINDOW_BAR = 'kit-window-bar'
