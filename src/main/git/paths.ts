export const isSha = (text: string): boolean => /^[0-9a-f]{7,64}$/.test(text)

/** Whether a path from a page names something below the folder. */
export const isInside = (path: string): boolean =>
  !path.includes('\0') && path.split('/').every((segment) => segment !== '' && segment !== '..')

/** A path as git takes it when no character in it is a pattern. */
export const literal = (path: string): string => `:(literal)${path}`

export const literals = (paths: readonly string[]): string =>
  paths.map((path) => `${literal(path)}\0`).join('')

/** Pictures are read as bytes, everything else as text. */
export const isBinary = (path: string): boolean => /\.(jpe?g|png|svg|webp)$/i.test(path)

/** The folder under which all these files lie, empty when they share none. */
export function commonFolder(paths: readonly string[]): string {
  const [first = [], ...others] = paths.map((path) => path.split('/').slice(0, -1))
  const parts = first.findIndex((segment, at) => others.some((folders) => folders[at] !== segment))
  return (parts < 0 ? first : first.slice(0, parts)).join('/')
}
