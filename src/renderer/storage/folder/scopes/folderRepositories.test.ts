import { FOLDER_HOMES, folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { pageLocks } from '#test/drivers/pageLocks.ts'
import { storeContract } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

for (const { home, reach } of FOLDER_HOMES) {
  storeContract(`a folder ${home}`, async () => {
    pageLocks()
    const folder = await temporaryFolder()
    const memory = folderMemory()
    const open = async () => openedFolder(await reach(folder), memory).repositories
    return { repositories: await open(), again: open }
  })
}
