import { EventEmitter } from 'node:events'

import { onTestFinished } from 'vitest'

import type { AppWindow, MessageBox, WindowEvents } from '#desktop/runtime.ts'
import { admitWindow } from '#main/requests/applicationPages.ts'
import { answerPage } from '#main/requests/onPageRequest.ts'

/** An application window without an engine: it notes what the host tells it, and asks as its page would. */
export interface HostWindow extends AppWindow {
  readonly told: readonly (readonly unknown[])[]
  readonly boxes: readonly ShownBox[]
  ask(channel: string, ...args: unknown[]): Promise<unknown>
  emit<E extends keyof WindowEvents>(event: E, ...told: WindowEvents[E]): void
}

interface ShownBox extends MessageBox {
  readonly answer: (button: number) => void
  readonly withdrawn: () => boolean
}

export function hostWindow(own: Partial<AppWindow> = {}): HostWindow {
  const told: unknown[][] = []
  const boxes: ShownBox[] = []
  const events = new EventEmitter()

  const window: HostWindow = {
    address: 'app://local/',
    told,
    boxes,
    ask: (channel, ...args) => answerPage(window, channel, ...args),
    emit: (event, ...detail) => void events.emit(event, ...detail),
    on: (event, listener) => void events.on(event, listener as (...detail: unknown[]) => void),
    send: (...message) => void told.push(message),
    message: (box, signal) =>
      new Promise((answer) => {
        boxes.push({ ...box, answer, withdrawn: () => signal?.aborted ?? false })
        signal?.addEventListener('abort', () => answer(box.cancel ?? box.buttons.length - 1))
      }),
    close() {
      let held = false
      window.emit('close', { hold: () => (held = true) })
      if (!held) window.destroy()
    },
    destroy: () => window.emit('closed'),
    load: async () => {},
    reload: async () => {},
    focus() {},
    isFocused: () => false,
    restore() {},
    minimize() {},
    setGround() {},
    zoom() {},
    edit() {},
    isFullScreen: () => false,
    setFullScreen() {},
    showDeveloperTools() {},
    printToPdf: async () => new Uint8Array(),
    chooseFolder: async () => undefined,
    chooseSave: async () => undefined,
    ...own,
  }
  admitWindow(window)
  onTestFinished(() => window.destroy())
  return window
}
