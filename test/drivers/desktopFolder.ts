import { desktopBridge, type DesktopBridge } from '#bridge/desktopBridge.ts'
import { packed, unpacked } from '#desktop/messages.ts'
import { registerFileChannels } from '#main/files/fileChannels.ts'
import { FolderWatches } from '#main/files/folderWatches.ts'
import { grant } from '#main/files/grantedFolders.ts'
import { RecentFolders } from '#main/files/recentFolders.ts'
import { registerGitChannels } from '#main/git/gitChannels.ts'

import { hostWindow } from './hostWindow.ts'
import { temporaryFolder } from './temporaryFolder.ts'

type Listener = (...told: unknown[]) => void

/** What a page finds of the host once its person has chosen this real folder. The real host answers it. */
export async function desktopFolder(root: string): Promise<DesktopBridge> {
  await grant(root)
  const listeners = new Map<string, Listener[]>()
  const page = hostWindow({
    send: (channel, ...told) => listeners.get(channel)?.forEach((listener) => listener(...told)),
  })
  await registerFileChannels({
    recents: new RecentFolders(await temporaryFolder(), () => {}),
    watches: new FolderWatches((changes) => page.send('files:changed', changes)),
    words: () => ({ choose: 'Choose', save: 'Save' }),
    name: 'Workbench',
  })
  registerGitChannels()

  return desktopBridge({
    request: async (channel, ...args) =>
      crossed(await page.ask(channel, ...(crossed(args) as readonly unknown[]))),
    notice: () => {},
    subscribe(channel, listener) {
      listeners.set(channel, [...(listeners.get(channel) ?? []), listener])
      return () => {}
    },
    platform: process.platform,
    versions: { host: '', engine: '' },
  })
}

/** A message as it arrives: nothing in it is shared with the sender. */
const crossed = (message: unknown) => unpacked(packed(message))
