import { hostedServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { storeContract } from '#test/drivers/storeContract.ts'

import { hostedRepositories } from './hostedRepositories.ts'

storeContract('a shared server', async () => {
  const environment = await hostedServer()
  const openedBy = (name: string) => {
    const { fetch } = signedInPage(environment, name)
    const connection = { origin: environment.origin, fetch }
    return hostedRepositories({ connection, elsewhere: () => 'elsewhere' })
  }
  return { repositories: openedBy('Ada'), again: async () => openedBy('Bo') }
})
