/*
 * Draws the connect dialog in three states: in a browser with a linked address, and on a desktop
 * whose first server is of generation 16 or 99. The desktop is an object on `globalThis` that
 * answers by channel name, so the dialog needs no server.
 */
import { useEffect } from 'react'

import { ConnectDialog } from '../connect/ConnectDialog.tsx'

const ignore = () => {}
const OPEN = 'https://landscape.vennmark.example'
const KNOWN = [
  OPEN,
  'https://architecture-and-organisation.corporate-services.vennmark.example',
  'http://localhost:8080',
]
const WAITING = [{ changeId: 'a', scope: '', command: {} }]

/** A desktop on which the first server of the list is of this generation and knows nobody. */
const desktopMeeting = (generation: number) => ({
  async invokeHook(channel: string) {
    if (channel === 'hook:hosted:server') return { recent: KNOWN }
    if (channel === 'hook:hosted:queue') return { steps: WAITING }
    const welcome = { type: 'welcome', protocol: 1, coreCommit: 'a', generation, folderFormat: 19 }
    return channel === 'hook:hosted:hello' ? { welcome } : false
  },
})

export function ConnectInBrowser() {
  return <Connecting linked={OPEN} />
}

export function ConnectSignIn() {
  return <Connecting on={desktopMeeting(16)} />
}

export function ConnectOtherVersion() {
  return <Connecting on={desktopMeeting(99)} />
}

function Connecting({ on, linked }: { on?: object; linked?: string }) {
  // Set while rendering, so that it is there before the dialog below first renders. Without `on`
  // it clears the desktop that another sample left.
  Object.assign(globalThis, { desktop: on })
  useEffect(() => {
    if (!on) return undefined
    // Once the list is there, the picture shows what its first server answers.
    const listed = new MutationObserver(() => {
      const connect = document.querySelector<HTMLElement>('li button')
      // Watching ends before the click, since the click changes the page too and would otherwise
      // lead to another.
      if (connect) listed.disconnect()
      connect?.click()
    })
    listed.observe(document.body, { childList: true, subtree: true })
    return () => listed.disconnect()
  }, [on])
  return (
    <ConnectDialog
      question={{ linked, answer: ignore }}
      openNow={OPEN}
      report={ignore}
      reload={async () => true}
      onReport={ignore}
    />
  )
}
