import { isHexColour } from '#renderer/model/elements/hexColour.ts'

/** A colour that somebody stored, once it is known to be nothing else. */
export function resolveAccent<T>(
  { accentColor }: { readonly accentColor?: string },
  fallback: T,
): string | T {
  return isHexColour(accentColor) ? accentColor : fallback
}
