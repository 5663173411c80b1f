import type { AspectColumn } from '#renderer/model/boards/diagram.ts'

const ASPECT_CODE_MAX = 3

/** What stands beside a status mark: the column's own code, or one made from its label. */
export function aspectShortCode({ code, label }: AspectColumn): string {
  if (code) return code
  const words = label.split(/[^A-Za-z0-9€]+/).filter(Boolean)
  const [word = ''] = words
  const short = words.length > 1 ? words.map((each) => each[0]).join('') : word
  return short.slice(0, ASPECT_CODE_MAX).toUpperCase()
}
