import { spawn } from 'node:child_process'

import { programFile } from '#desktop/tools.ts'

import { gitEnvironment } from './gitEnvironment.ts'

export interface GitRun {
  readonly folder: string
  readonly args: readonly string[]
  readonly input?: string | undefined
  readonly timeoutMs: number
  readonly maxBytes: number
}

const ENDS_MS = 5000
const LINGERS_MS = 500

/** Git ended badly. `code` is its exit code, or what the system says when it could not be started. */
export class GitFailure extends Error {
  override readonly name = 'GitFailure'
  readonly code: string | number | undefined
  readonly output: string
  readonly wasStopped: boolean

  constructor(code: string | number | undefined, output: string, wasStopped: boolean) {
    super(`git failed (${code ?? 'stopped'})`)
    this.code = code
    this.output = output
    this.wasStopped = wasStopped
  }
}

/** Runs git with exactly these arguments and answers what it prints. */
export function runProcess({ folder, args, input, timeoutMs, maxBytes }: GitRun): Promise<Buffer> {
  return new Promise((settle, fail) => {
    const printed: Buffer[] = []
    const complaints: Buffer[] = []
    let size = 0
    let wasStopped = false
    const isOwnGroup = process.platform !== 'win32'
    // In a group of its own it has no terminal to ask for a pass phrase on, and ends with all that it started.
    const { settings, command } = settingsApart(args)
    const child = spawn(programFile('git'), command, {
      cwd: folder,
      env: { ...gitEnvironment(folder), GIT_CONFIG_PARAMETERS: settings },
      detached: isOwnGroup,
      windowsHide: true,
    })
    const end = (signal: NodeJS.Signals) => {
      if (!isOwnGroup || child.pid === undefined) return void child.kill(signal)
      try {
        process.kill(-child.pid, signal)
      } catch {
        // It has ended meanwhile.
      }
    }
    let insists: NodeJS.Timeout | undefined
    const stop = () => {
      if (wasStopped) return
      wasStopped = true
      end('SIGTERM')
      insists = setTimeout(() => end('SIGKILL'), ENDS_MS)
    }
    const late = setTimeout(stop, timeoutMs)
    const over = () => {
      clearTimeout(late)
      clearTimeout(insists)
    }

    child.stdout.on('data', (part: Buffer) => {
      size += part.length
      if (size > maxBytes) stop()
      else printed.push(part)
    })
    child.stderr.on('data', (part: Buffer) => complaints.push(part))
    // Git may end before it has read everything; its exit code says whether that matters.
    child.stdin.on('error', () => {})
    child.stdin.end(input ?? '')
    child.on('error', (cause) => {
      over()
      fail(new GitFailure('code' in cause ? String(cause.code) : undefined, cause.message, false))
    })
    // A connection that ssh keeps open for later holds on to this pipe, long after git has ended.
    child.on('exit', () => setTimeout(() => child.stderr.destroy(), LINGERS_MS).unref())
    child.on('close', (code) => {
      over()
      if (code === 0 && !wasStopped) return settle(Buffer.concat(printed))
      fail(new GitFailure(code ?? undefined, Buffer.concat(complaints).toString(), wasStopped))
    })
  })
}

/**
 * Takes the settings out of a command line, which everybody on the machine can read: a person's own may hold passwords.
 * In this variable git itself hands them on to what it starts.
 */
function settingsApart(args: readonly string[]) {
  const settings = [process.env.GIT_CONFIG_PARAMETERS ?? '']
  const command = [...args]
  for (let at = 0; command[at]?.startsWith('-');) {
    if (command[at] !== '-c') at++
    else settings.push(`'${command.splice(at, 2)[1]?.replaceAll("'", String.raw`'\''`)}'`)
  }
  return { settings: settings.join(' ').trim(), command }
}
