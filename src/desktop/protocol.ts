/** What the engine says and answers, as far as this runtime listens; other answers are unknown. */
export interface EngineEvents {
  /**
   * Not a message of the engine: `Pipe` emits it on the session that was detached, after failing
   * the calls that still waited there.
   */
  detached: []
  'Browser.downloadWillBegin': [{ url: string }]
  'Fetch.requestPaused': [
    {
      /**
       * The request stands still until it is continued or failed under this id.
       */
      requestId: string
      frameId: string
      resourceType: string
      request: { url: string; headers: Record<string, string> }
    },
  ]
  'Inspector.targetCrashed': []
  /** The fragment, with its "#", is no part of the url. */
  'Page.frameNavigated': [{ frame: { id: string; parentId?: string; url: string; urlFragment?: string } }]
  'Page.javascriptDialogOpening': [{ type: 'alert' | 'beforeunload' | 'confirm' | 'prompt' }]
  'Page.loadEventFired': []
  'Page.navigatedWithinDocument': [{ frameId: string; url: string }]
  'Runtime.bindingCalled': [{ name: string; payload: string; executionContextId: number }]
  'Runtime.consoleAPICalled': [
    { type: string; args: { value?: unknown; description?: string }[]; stackTrace?: { callFrames: Place[] } },
  ]
  'Runtime.exceptionThrown': [
    { exceptionDetails: Place & { text: string; exception?: { description?: string } } },
  ]
  'Runtime.executionContextDestroyed': [{ executionContextId: number }]
  'Runtime.executionContextsCleared': []
  'Log.entryAdded': [{ entry: { level: string; text: string; url?: string; lineNumber?: number } }]
  'Target.attachedToTarget': [{ sessionId: string; targetInfo: Target }]
  'Target.detachedFromTarget': [{ sessionId: string }]
  'Target.targetCrashed': [{ targetId: string; status: string; errorCode: number }]
  'Target.targetDestroyed': [{ targetId: string }]
}

/**
 * Where in a script something happened. Lines count from zero.
 */
interface Place {
  url?: string
  lineNumber?: number
}

/**
 * What a session is attached to. For a page, `targetId` equals the `frameId` of its main frame, by
 * which `PageRequests` tells the page from frames inside it.
 */
export interface Target {
  targetId: string
  type: string
  url: string
}

/**
 * `Session.send` looks up its method here to type the answer. This is a promise to the compiler
 * alone, since the answer is cast and not checked when it arrives.
 */
export interface EngineAnswers {
  'Browser.getVersion': { product: string }
  'Browser.getWindowBounds': { bounds: Bounds }
  'Browser.getWindowForTarget': { windowId: number }
  'Page.navigate': { errorText?: string }
  'Page.printToPDF': { data: string }
  'Runtime.evaluate': { result: { value?: unknown } }
  'Storage.getCookies': { cookies: EngineCookie[] }
  'Target.attachToTarget': { sessionId: string }
}

interface Bounds {
  width: number
  height: number
  windowState: 'normal' | 'minimized' | 'maximized' | 'fullscreen'
}

/**
 * Only the fields that are read by name. Others that the engine sends are still there at run time,
 * and go back with the copy that `removeCookies` writes.
 */
export interface EngineCookie {
  name: string
  value: string
  domain: string
  path: string
}
