const THIS_MACHINE = 'localhost,127.0.0.1,[::1]'

/** Whether the environment names any. */
export function namesProxy(): boolean {
  const { env } = process
  return [env.http_proxy, env.HTTP_PROXY, env.https_proxy, env.HTTPS_PROXY].some(Boolean)
}

/** From now on this process, like the engine, reaches others through the proxy that the environment names, if any. */
export async function followProxy(log: (line: string) => void): Promise<void> {
  if (!namesProxy()) return
  // It takes long to load, which every start would pay for.
  const { EnvHttpProxyAgent, setGlobalDispatcher } = await import('undici')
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
