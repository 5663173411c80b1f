/** The name of a sheet as that of a file, without its ending. */
export function sheetFileName(name: string): string {
  return name.replace(/[\\/:*?"<>|]+/g, '-').trim() || 'sheet'
}
