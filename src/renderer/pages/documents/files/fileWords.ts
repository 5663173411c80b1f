import type { Translate } from '#shared/words/interpolate.ts'
import { type Language, LOCALE } from '#shared/words/languages.ts'

/** The words of a link to a file: its name and its size. */
export function fileWords(
  { name, size }: Pick<File, 'name' | 'size'>,
  t: Translate,
  language: Language,
): string {
  const kibibytes = size / 1024
  if (kibibytes < 1024) return t('md.fileKb', { file: name, size: Math.max(1, Math.round(kibibytes)) })

  const format = new Intl.NumberFormat(LOCALE[language], { maximumFractionDigits: 1 })
  return t('md.fileMb', { file: name, size: format.format(kibibytes / 1024) })
}

/** What a picture is called in a text until somebody writes better words. */
export function captionOf(fileName: string): string {
  return fileName.replace(/\.[^.]+$/, '')
}
