import { EnvHttpProxyAgent, setGlobalDispatcher } from 'undici'

const THIS_MACHINE = 'localhost,127.0.0.1,[::1]'

/** From now on this process, like the engine, reaches others through the proxy that the environment names, if any. */
export function followProxy(log: (line: string) => void): void {
  const { env } = process
  const without = env.no_proxy ?? env.NO_PROXY ?? ''
  try {
    const proxies = new EnvHttpProxyAgent({
      httpProxy: whole(env.http_proxy ?? env.HTTP_PROXY),
      httpsProxy: whole(env.https_proxy ?? env.HTTPS_PROXY),
      noProxy: without === '*' ? without : `${without},${THIS_MACHINE}`,
    })
    setGlobalDispatcher(proxies)
  } catch (error) {
    log(`the environment names no proxy that can be used: ${String(error)}`)
  }
}

/** Other programs take a proxy without "http://" too. */
function whole(address = ''): string {
  return address === '' || address.includes('://') ? address : `http://${address}`
}
