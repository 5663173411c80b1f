import { BlockList, isIPv4 } from 'node:net'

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
  const { Agent, EnvHttpProxyAgent, setGlobalDispatcher } = await import('undici')
  const { env } = process
  const without = env.no_proxy ?? env.NO_PROXY ?? ''
  const httpsProxy = whole(env.https_proxy ?? env.HTTPS_PROXY)
  try {
    const proxies = new EnvHttpProxyAgent({
      httpProxy: whole(env.http_proxy ?? env.HTTP_PROXY),
      httpsProxy,
      noProxy: without === '*' ? without : `${without},${THIS_MACHINE}`,
    })
    const near = rangesIn(without)
    const direct = new Agent()
    setGlobalDispatcher(
      proxies.compose((throughProxy) => (asked, answer) => {
        const { hostname, protocol } = new URL(asked.origin ?? '')
        // A proxy named for plain addresses alone may refuse secure ones, which `undici` would send there too.
        const isDirect = near.check(hostname) || (protocol === 'https:' && httpsProxy === '')
        return isDirect ? direct.dispatch(asked, answer) : throughProxy(asked, answer)
      }),
    )
  } catch (error) {
    log(`the environment names no proxy that can be used: ${String(error)}`)
  }
}

/** The networks among what is reached without a proxy, such as "10.0.0.0/8": `undici` knows only single names. */
function rangesIn(without: string): BlockList {
  const ranges = new BlockList()
  for (const [, network = '', bits] of without.matchAll(/([\d.]+)\/(\d+)/g)) {
    if (isIPv4(network) && Number(bits) <= 32) ranges.addSubnet(network, Number(bits))
  }
  return ranges
}

/** Other programs take a proxy without "http://" too. */
function whole(address = ''): string {
  return address === '' || address.includes('://') ? address : `http://${address}`
}
