import { powershell, printed, type Tool, type ToolInput } from './tools.ts'

/** The system's own store for passwords. Without one, secrets last as long as this process. */
export interface Secrets {
  read(name: string): Promise<string | undefined>
  /** Answers whether the system keeps it beyond this process. */
  write(name: string, value: string): Promise<boolean>
  remove(name: string): Promise<void>
}

type Run = readonly [Tool, ToolInput?]

interface Store {
  /** Prints the secret, or fails when there is none. */
  read(service: string, name: string): Run
  /** Takes the secret by its input, since every program on the machine can read a command line. */
  write(service: string, name: string, value: string): Run
  remove(service: string, name: string): Run
}

const VAULT =
  '[void][Windows.Security.Credentials.PasswordVault,Windows.Security.Credentials,ContentType=WindowsRuntime]; ' +
  '$ErrorActionPreference = "Stop"; $vault = New-Object Windows.Security.Credentials.PasswordVault; '

const libsecret: Store = {
  read: (service, name) => [['secret-tool', 'lookup', 'service', service, 'name', name]],
  write: (service, name, input) => [
    ['secret-tool', 'store', `--label=${service}`, 'service', service, 'name', name],
    { input },
  ],
  remove: (service, name) => [['secret-tool', 'clear', 'service', service, 'name', name]],
}

const keychain: Store = {
  read: (service, name) => [['security', 'find-generic-password', '-s', service, '-a', name, '-w']],
  write: (service, name, value) => [
    ['security', '-i'],
    { input: `add-generic-password -U -s ${quoted(service)} -a ${quoted(name)} -w ${quoted(value)}\n` },
  ],
  remove: (service, name) => [['security', 'delete-generic-password', '-s', service, '-a', name]],
}

const vault: Store = {
  read: (SERVICE, NAME) => [
    powershell(`${VAULT}[Console]::Out.Write($vault.Retrieve($env:SERVICE, $env:NAME).Password)`),
    { env: { SERVICE, NAME } },
  ],
  write: (SERVICE, NAME, input) => [
    powershell(
      `${VAULT}$vault.Add((New-Object Windows.Security.Credentials.PasswordCredential(` +
        '$env:SERVICE, $env:NAME, [Console]::In.ReadToEnd())))',
    ),
    { input, env: { SERVICE, NAME } },
  ],
  remove: (SERVICE, NAME) => [
    powershell(`${VAULT}$vault.Remove($vault.Retrieve($env:SERVICE, $env:NAME))`),
    { env: { SERVICE, NAME } },
  ],
}

const STORES: Partial<Record<NodeJS.Platform, Store>> = { darwin: keychain, win32: vault }

/** The secrets kept under one service name. Values are kept as base64, whatever letters they hold. */
export function secretsOf(service: string): Secrets {
  const store = STORES[process.platform] ?? libsecret
  const held = new Map<string, string>()
  return {
    async read(name) {
      const value = held.get(name)
      if (value !== undefined) return value
      const kept = await printed(...store.read(service, name)).catch(() => '')
      return kept.trim() === '' ? undefined : Buffer.from(kept.trim(), 'base64').toString()
    },
    async write(name, value) {
      const kept = Buffer.from(value).toString('base64')
      // Held only when the system refuses, so that what another copy writes is found.
      const isKept = await printed(...store.write(service, name, kept)).then(
        () => true,
        () => false,
      )
      if (isKept) held.delete(name)
      else held.set(name, value)
      return isKept
    },
    async remove(name) {
      held.delete(name)
      // It fails alike when there is none, and when there is no store.
      await printed(...store.remove(service, name)).catch(() => {})
    },
  }
}

function quoted(text: string): string {
  return `"${text.replace(/["\\]/g, '\\$&')}"`
}
