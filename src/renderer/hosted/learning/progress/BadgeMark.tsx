import { GLYPHS } from '../paths/badgeGlyphs.ts'

/** The drawing of a badge, in the colour of the words beside it. */
export function BadgeMark({ glyph, size = 20 }: { glyph: string; size?: number }) {
  const side = `${size / 16}rem`
  return (
    <svg viewBox="0 0 20 20" width={side} height={side} aria-hidden>
      {GLYPHS.get(glyph)?.map(([Shape, at], index) => (
        <Shape key={index} {...(at as object)} />
      ))}
    </svg>
  )
}
