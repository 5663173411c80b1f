/**
 * What the desktop runtime offers its host. `startRuntime` (./startRuntime.ts) starts one; `single` (./single.ts)
 * keeps a second copy from starting; ./system.ts and ./secrets.ts reach the rest of the machine.
 */
export interface Runtime {
  /** Answers all requests of one scheme. `request.url` is the address as the host knows it: app://local/... */
  serve(scheme: Scheme, answer: (request: Request) => Response | Promise<Response>): void
  /** Answers one kind of request or notice of pages. What it throws reaches the page as a failed request. */
  handle(channel: string, handler: (from: AppWindow, ...args: unknown[]) => unknown): void
  open(options: WindowOptions): Promise<AppWindow>
  readonly windows: ReadonlySet<AppWindow>
  /** Takes the whole bar again on every change. Accelerators are live at once, in hidden bars too. */
  setMenu(bar: readonly MenuItem[]): void
  /** A box that belongs to no window: over the focused window, else another whose page answers, else in one of its own. */
  message(box: MessageBox, signal?: AbortSignal): Promise<number>
  /** What windows opened with this `partition` keep, apart from the application's own pages and across runs. */
  partition(name: string): Partition
  /**
   * Headers that bridged pages send to this origin, by fetch and WebSocket alike, from their next load on if they were
   * loaded before it was first named. Their sockets reach no other server. Nothing ends the offer.
   */
  offerHeaders(offer?: { readonly origin: string; readonly headers: Readonly<Record<string, string>> }): void
  /** Ends every window without asking, and the engine with them. */
  quit(): Promise<void>
  /** The last window has closed. */
  on(event: 'emptied', listener: (how: { readonly isEngineGone: boolean }) => void): void
}

export type Scheme = 'app' | 'drawing'

export interface RuntimeOptions {
  /** The engine keeps what pages store in the folder "engine" inside it. */
  readonly userData: string
  /** Groups the windows on the taskbar. */
  readonly id: string
  /** The title of windows whose page has none. */
  readonly name: string
  /** The folder with the built page scripts: the one that holds the host's own bundle. */
  readonly scripts: string
  /** Asked each time something is drawn, so that it may follow the person's language. */
  readonly words: () => RuntimeWords
  /** The Chromium to run; the first one found on this machine unless given. */
  readonly program?: string | undefined
  /** Where crash dumps are kept; without it they last until the next start. They are never sent. */
  readonly dumps?: string | undefined
  readonly headless?: boolean
  /** How long a page may keep silent before it counts as unresponsive, in milliseconds; 5000 unless given. */
  readonly patience?: number
  /** Lets tests drive the pages, over the port in "engine/DevToolsActivePort". So could any program on the machine. */
  readonly isTested?: boolean
  readonly log?: (line: string) => void
}

/** "{name}" stands for the name of the file or folder in question. */
export interface RuntimeWords {
  readonly menuBar: string
  readonly cancel: string
  readonly choose: string
  readonly save: string
  /** Labels of fields. */
  readonly folder: string
  readonly fileName: string
  readonly folderName: string
  /** The button that begins a folder, and the one that makes it. */
  readonly newFolder: string
  readonly create: string
  /** The row that leads to the folder above. */
  readonly folderAbove: string
  readonly noFolders: string
  readonly cannotOpen: string
  readonly cannotCreate: string
  readonly alreadyThere: string
  readonly replace: string
}

export interface WindowOptions {
  readonly width: number
  readonly height: number
  readonly minWidth?: number
  readonly minHeight?: number
  /** Shown until the page draws: "#rrggbb". */
  readonly ground: string
  /** A script that finds `link` (`Link` in ./messages.ts) in its scope and defines `desktop`. */
  readonly bridge?: string
  /** Keeps cookies and storage apart from the application's pages. Such a window gets no bridge. */
  readonly partition?: string
  /** Hides the menu bar until the Alt key. */
  readonly menuOnAlt?: boolean
  /**
   * Whether the page may go to this address, each step of a redirect included; any other is stopped and told as
   * "open". Only app://local/ unless given. Frames are held by the content policy of their pages.
   */
  readonly mayNavigate?: (address: string) => boolean
}

export interface AppWindow {
  /** The address of the page, as the host knows it. */
  readonly address: string
  /** Fails when the page cannot be loaded. Asks no page about leaving. */
  load(address: string): Promise<void>
  /** Loads the page again, after a crash too. */
  reload(): Promise<void>
  send(channel: string, ...args: unknown[]): void
  focus(): void
  isFocused(): boolean
  /** Brings the window back from the taskbar and focuses it. */
  restore(): void
  minimize(): void
  setGround(colour: string): void
  zoom(how: 'in' | 'out' | 'home'): void
  /** The engine's own editing in whatever has the focus. */
  edit(command: 'cut' | 'copy' | 'paste' | 'pasteAndMatchStyle'): void
  isFullScreen(): boolean
  setFullScreen(on: boolean): void
  showDeveloperTools(): void
  printToPdf(): Promise<Uint8Array>
  /** As the window's own button: "close" is told, then the page's own leave guard is asked. */
  close(): void
  /** Ends the window and asks nobody. */
  destroy(): void
  /** Answers the index of the button; `cancel` when the box is dismissed, withdrawn or loses its window. */
  message(box: MessageBox, signal?: AbortSignal): Promise<number>
  /** The whole path, or nothing when the person cancels. */
  chooseFolder(options: ChooserOptions): Promise<string | undefined>
  chooseSave(options: ChooserOptions): Promise<string | undefined>
  on<E extends keyof WindowEvents>(event: E, listener: (...told: WindowEvents[E]) => void): void
}

export interface WindowEvents {
  /** Somebody asks to close the window; `hold` keeps it. */
  close: [{ hold(): void }]
  /** The page itself objects to a close that was not held; `override` closes all the same. */
  objection: [{ override(): void }]
  closed: []
  /** Another page has begun in this window, or the same one again. */
  page: [address: string]
  /** The page wanted to open a window or to go where it may not. */
  open: [address: string]
  fullScreen: [on: boolean]
  crashed: [{ readonly reason: string; readonly exitCode: number }]
  /** The person could close the window now and nobody would be asked; `hold` keeps it until the page answers. */
  unresponsive: [{ hold(): void }]
  responsive: []
  console: [ConsoleLine]
}

export interface ConsoleLine {
  readonly level: 'info' | 'warning' | 'error'
  readonly text: string
  /** The address and line that wrote it, when the engine knows. */
  readonly source: string
  readonly line: number
}

export interface MenuItem {
  readonly label?: string
  readonly type?: 'separator' | 'radio'
  /** Modifiers and a key joined by "+": CmdOrCtrl, Cmd, Ctrl, Shift, Alt; "Plus" names the "+" key. */
  readonly accelerator?: string
  /** The accelerator as people read it. */
  readonly keys?: string
  readonly enabled?: boolean
  readonly checked?: boolean
  /** False keeps the row out of sight; its accelerator works. */
  readonly visible?: boolean
  readonly click?: (from: AppWindow) => void
  readonly submenu?: readonly MenuItem[]
}

export interface MessageBox {
  readonly type: 'info' | 'warning' | 'error'
  readonly title?: string
  readonly message: string
  readonly detail?: string
  readonly buttons: readonly string[]
  /** Indexes of buttons: the one that Enter presses (the first) and the answer on dismissal (the last). */
  readonly default?: number
  readonly cancel?: number
  readonly checkbox?: {
    readonly label: string
    readonly checked: boolean
    readonly changed: (checked: boolean) => void
  }
}

export interface ChooserOptions {
  readonly title: string
  /** Where it begins; the person's home folder unless given. */
  readonly folder?: string
  /** The file name suggested by `chooseSave`. */
  readonly name?: string
}

export interface Partition {
  cookie(origin: string, name: string): Promise<string | undefined>
  /** Sets a cookie for all paths of the origin that pages cannot read. It ends with the last window that is open here. */
  setCookie(origin: string, name: string, value: string): Promise<void>
  removeCookie(origin: string, name: string): Promise<void>
  /** Removes all that sites have kept here, but for the cookies of this name. */
  clearExcept(cookieName: string): Promise<void>
}
