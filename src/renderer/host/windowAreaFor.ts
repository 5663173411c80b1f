/** How the page's top bar shares the window with the system. */
export interface WindowArea {
  /** Pixels kept free at its start for the window's own buttons. */
  readonly controls: number
  /** Whether the bar moves the window. */
  readonly drag: boolean
}

/** The width of the close, minimise and zoom buttons that macOS draws over the page. */
const MAC_TRAFFIC_LIGHTS = 78

export function windowAreaFor(host: {
  readonly desktop: boolean
  readonly platform?: string | undefined
  readonly fullScreen: boolean
}): WindowArea {
  const isUnderButtons = host.desktop && host.platform === 'darwin' && !host.fullScreen
  return isUnderButtons ? { controls: MAC_TRAFFIC_LIGHTS, drag: true } : { controls: 0, drag: false }
}
