import { appendFileSync, mkdirSync, renameSync, statSync } from 'node:fs'
import { dirname, join } from 'node:path'

export type LogArea = 'main' | 'renderer' | `renderer[${string}]` | 'files' | 'git' | 'settings' | 'agent'
export type Log = (where: LogArea, message: string) => void

export const MAX_LOG_BYTES = 512 * 1024

let file = ''

/** Names the file for the whole run, also one that passes midnight. Without a folder lines go to standard error only. */
export function keepLogIn(folder: string | undefined, today = new Date()): void {
  file = folder === undefined ? '' : join(folder, logFileName(today))
}

export function logFilePath(): string {
  return file
}

/** The line is on disk when the call returns, so that the last one before an end is kept. Never fails. */
export function log(where: LogArea, message: string): void {
  const line = `${new Date().toISOString()} ${where}: ${message}\n`
  process.stderr.write(line)
  if (file === '') return
  try {
    mkdirSync(dirname(file), { recursive: true })
    if (needsRotation(file, Buffer.byteLength(line))) renameSync(file, `${file}.1`)
    appendFileSync(file, line)
  } catch {
    // Whoever logs is busy with something more important than the log.
  }
}

function logFileName(day: Date): string {
  const twoDigits = (part: number) => String(part).padStart(2, '0')
  return `tolmar-${day.getFullYear()}-${twoDigits(day.getMonth() + 1)}-${twoDigits(day.getDate())}.log`
}

function needsRotation(path: string, more: number): boolean {
  const size = statSync(path, { throwIfNoEntry: false })?.size ?? 0
  return size > 0 && size + more > MAX_LOG_BYTES
}
