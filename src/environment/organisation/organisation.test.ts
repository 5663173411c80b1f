import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { storeContract } from '#test/drivers/storeContract.ts'

import { openOrganisation } from './organisation.ts'

storeContract('an organisation that numbers its steps', async () => {
  const { repositories, scopesFor } = await openOrganisation(new MemoryStore())
  const openedBy = (name: string) => ({ ...repositories, scopes: scopesFor({ name, role: 'contributor' }) })
  return { repositories: openedBy('Ada'), again: async () => openedBy('Bo') }
})
