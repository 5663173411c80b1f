/** Updates tell what they do on standard error only: the log file is for what goes wrong with a person's work. */
export const updateLog = (line: string): void => void process.stderr.write(`update: ${line}\n`)
