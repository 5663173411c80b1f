import { execFile, spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, isAbsolute, join } from 'node:path'

/** A program of the system with its arguments. No shell reads them, so outside text may stand in them. */
export type Tool = readonly [program: string, ...args: string[]]

export interface ToolInput {
  readonly input?: string
  readonly env?: Readonly<Record<string, string>>
}

/** What the program prints. Fails when it is missing, fails or takes too long. */
export function printed([program, ...args]: Tool, { input = '', env = {} }: ToolInput = {}): Promise<string> {
  return new Promise((settle, fail) => {
    const options = { env: { ...process.env, ...env }, timeout: 20_000, windowsHide: true }
    const child = execFile(programFile(program), args, options, (error, output) =>
      error ? fail(error) : settle(output),
    )
    // A program may end before it has read all; its exit code says whether that matters.
    child.stdin?.on('error', () => {})
    child.stdin?.end(input)
  })
}

/** Starts a program that outlives this one; answers whether it could be started. */
export function started([program, ...args]: Tool): Promise<boolean> {
  return new Promise((settle) => {
    const child = spawn(programFile(program), args, { detached: true, stdio: 'ignore' })
    child.once('error', () => settle(false))
    child.once('spawn', () => {
      child.unref()
      settle(true)
    })
  })
}

/**
 * What to start for the name of a program. Windows looks in the working folder before it looks on PATH, and a folder
 * that came from elsewhere may hold a program of that name.
 */
export function programFile(name: string, system: string = process.platform): string {
  if (system !== 'win32') return name
  // People put quotation marks around folders with spaces, and Windows reads past them.
  const folders = (process.env.PATH ?? '').replaceAll('"', '').split(delimiter)
  const files = folders
    .filter((folder) => isAbsolute(folder))
    .map((folder) => join(folder, name.endsWith('.exe') ? name : `${name}.exe`))
  // A program that is nowhere is still named by a whole path, so that it fails to start.
  return files.find((file) => existsSync(file)) ?? files[0] ?? name
}

/** Runs a script with the shell that every Windows has; texts reach it as variables, never as part of the script. */
export function powershell(script: string): Tool {
  return ['powershell.exe', '-NoProfile', '-NonInteractive', '-Command', script]
}
