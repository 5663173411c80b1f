import { isMac } from '#shared/words/keyNames.ts'

type Press = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'key' | 'metaKey' | 'shiftKey'>

/** Whether a press is an accelerator of the menus, such as "CmdOrCtrl+Shift+E". */
export function acceleratorMatches(accelerator: string, press: Press, mac = isMac()): boolean {
  const tokens = accelerator.split('+')
  const written = tokens.pop()
  if (!written) return false

  const key = written === 'Plus' ? '+' : written
  const wants = (token: string) => tokens.includes(token)
  const wantsMod = wants('CmdOrCtrl') || wants(mac ? 'Cmd' : 'Ctrl')
  const [mod, other] = mac ? [press.metaKey, press.ctrlKey] : [press.ctrlKey, press.metaKey]
  return (
    mod === wantsMod &&
    !other &&
    press.altKey === wants('Alt') &&
    // On many keyboards a sign is itself written with Shift.
    (isSign(key) || press.shiftKey === wants('Shift')) &&
    press.key.toLowerCase() === key.toLowerCase()
  )
}

function isSign(key: string): boolean {
  return key.length === 1 && !/[\p{L}\p{N}]/u.test(key)
}
