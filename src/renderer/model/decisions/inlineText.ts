/** The plain words of a Markdown text within a line. */
export function stripInline(text: string): string {
  return text
    .replaceAll(/\[\[([^\]]+)\]\]/g, '$1')
    .replaceAll(/!\[([^\]]*)\]\([^)]*\)/g, '$1')
    .replaceAll(/\[([^\]]+)\]\([^)]*\)/g, '$1')
    .replaceAll(/`([^`]*)`/g, '$1')
    .replaceAll(/\*\*(.+?)\*\*|(?<![\p{L}\p{N}])__(.+?)__(?![\p{L}\p{N}])/gu, '$1$2')
    .replaceAll(/\*(.+?)\*|(?<![\p{L}\p{N}])_(.+?)_(?![\p{L}\p{N}])/gu, '$1$2')
    .replaceAll(/~~(.+?)~~/g, '$1')
    .replaceAll(/\s+/g, ' ')
    .trim()
}
