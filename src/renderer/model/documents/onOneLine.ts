/** The text without its line breaks. Each run of blanks is looked at once, however long it is. */
export function onOneLine(text: string): string {
  return text.replaceAll(/\s+/g, (blank) => (/[\n\r]/.test(blank) ? ' ' : blank))
}
