import type { DirectoryHandleLike, FileData, FileWriter } from './directoryHandle.ts'

/** Writes one whole file. A write that fails leaves no new, empty file behind. */
export async function writeInto(folder: DirectoryHandleLike, name: string, data: FileData): Promise<void> {
  const handle = await folder.getFileHandle(name, { create: true })
  try {
    await writeAll(await handle.createWritable(), data)
  } catch (cause) {
    const size = await handle.getFile().then(
      (file) => file.size,
      () => undefined,
    )
    if (size === 0) await folder.removeEntry(name).catch(() => {})
    throw cause
  }
}

/** Closing a writer after a failure would land the half that it took. */
export async function writeAll(writer: FileWriter, data: FileData): Promise<void> {
  try {
    await writer.write(data)
    await writer.close()
  } catch (cause) {
    await writer.abort?.().catch(() => {})
    throw cause
  }
}
