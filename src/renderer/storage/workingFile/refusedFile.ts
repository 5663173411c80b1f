import type { WorkingFileRefused } from '#renderer/model/repositories/interchange.ts'

export const UNKNOWN_FILE: WorkingFileRefused = { refused: 'shell.unknownFile' }
export const NO_VIEWS: WorkingFileRefused = { refused: 'shell.workingFileNoDiagrams' }
