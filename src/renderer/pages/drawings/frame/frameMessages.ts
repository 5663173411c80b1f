import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

/** It also keeps the frame from closing the window, or leading it elsewhere. */
export const FRAME_SANDBOX = 'allow-scripts allow-same-origin'

const QUERY =
  'embed=1&proto=json&configure=1&stealth=1&suppressNewWindows=1&keepmodified=1&noSaveBtn=1&saveAndExit=0&noExitBtn=1&ui=min'

export function frameAddress(origin: string, language: string, dark: boolean): string {
  const base = origin.endsWith('/') ? origin : `${origin}/`
  return `${base}?${QUERY}&lang=${language}&dark=${dark ? 1 : 0}`
}

/** The origin that the editor's messages carry, and that ours are meant for. */
export function frameTarget(origin: string): string {
  try {
    const address = new URL(origin)
    return address.origin === 'null' ? `${address.protocol}//${address.host}` : address.origin
  } catch {
    return origin.replace(/\/$/, '')
  }
}

export type FrameMessage =
  | { readonly action: 'configure'; readonly config: object }
  | {
      readonly action: 'load'
      readonly xml: string
      readonly dark: boolean
      readonly exportProtocol: 1
      readonly autosave: 1
    }
  | { readonly action: 'export'; readonly format: 'svg' | 'xml' | 'xmlsvg'; readonly save?: number }
  | { readonly action: 'status'; readonly modified: boolean }
  | { readonly action: 'merge'; readonly xml: string; readonly base: string }
  | {
      readonly action: 'bkPoint'
      readonly shape: string
      readonly element: string | null
      readonly name?: string
    }

/** What the editor tells. Each field is only there where it is what it should be. */
export interface FrameEvent {
  readonly event: string
  readonly xml?: string | undefined
  /** An export. */
  readonly data?: string | undefined
  readonly format?: string | undefined
  readonly filename?: string | undefined
  readonly shape?: string | undefined
  readonly element?: string | undefined
  /** Where a link that the person pressed leads. */
  readonly href?: string | undefined
  readonly exit: boolean
  /** The request that an export answers. */
  readonly asked: { readonly format?: string | undefined; readonly save?: number | undefined }
}

export function frameEvent(said: unknown): FrameEvent | undefined {
  const message = typeof said === 'string' ? parsed(said) : said
  if (!isPlainRecord(message)) return undefined
  const event = textOf(message['event'])
  if (event === undefined) return undefined
  const asked = isPlainRecord(message['message']) ? message['message'] : {}
  const { save } = asked
  return {
    event,
    xml: textOf(message['xml']),
    data: textOf(message['data']),
    format: textOf(message['format']),
    filename: textOf(message['filename']),
    shape: textOf(message['shape']),
    element: textOf(message['element']),
    href: textOf(message['href']),
    exit: message['exit'] === true,
    asked: { format: textOf(asked['format']), save: typeof save === 'number' ? save : undefined },
  }
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)
