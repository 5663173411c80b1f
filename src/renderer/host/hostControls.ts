import { HELP_WINDOW_NAME } from '#shared/places/helpAddress.ts'

/** What a page asks of the window and the machine around it. */
export interface HostControls {
  readonly id: string
  reload(): void
  copyText(text: string): Promise<void>
  openExternal(address: string): void
  /** The address may be relative to the page. */
  openHelp(address: string): void
  /** Whether a field that takes text has the focus; then it, and not the work, takes the step back. */
  editInField(action: 'undo' | 'redo'): boolean
}

/** On the desktop the host answers what is opened here: with the system's browser, or its own help window. */
export function browserHostControls(isDesktop: boolean): HostControls {
  return {
    id: 'browser',
    reload: () => location.reload(),
    async copyText(text) {
      const { clipboard } = navigator as Partial<Navigator>
      if (!clipboard) throw new Error('no clipboard in this context')
      await clipboard.writeText(text)
    },
    openExternal: (address) => void open(address, '_blank', 'noopener,noreferrer'),
    openHelp(address) {
      const help = new URL(address, document.baseURI).href
      const opened = open(help, HELP_WINDOW_NAME, 'popup,width=1080,height=820')
      if (!opened && !isDesktop) open(help, '_blank', 'noopener')
    },
    editInField(action) {
      if (!takesText(document.activeElement)) return false
      document.execCommand(action)
      return true
    },
  }
}

const WITHOUT_TEXT = ['button', 'checkbox', 'color', 'file', 'image', 'radio', 'range', 'reset', 'submit']

function takesText(element: Element | null): boolean {
  if (element instanceof HTMLInputElement) return !WITHOUT_TEXT.includes(element.type)
  return (
    element instanceof HTMLTextAreaElement || (element instanceof HTMLElement && element.isContentEditable)
  )
}
