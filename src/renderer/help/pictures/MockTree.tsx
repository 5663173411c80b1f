/**
 * Draws a flat list of names as a tree, with each row's depth shown by its padding and the current
 * row found by its name.
 */
interface MockTreeProps {
  rows: readonly (readonly [name: string, depth: number])[]
  at: string
}

/**
 * In pixels: depth 0 starts at 8, depth 1 at 22 and depth 2 at 36.
 */
const INDENT = 14
const EDGE = 8

export function MockTree({ rows, at }: MockTreeProps) {
  // Only depths 0 and 1 get the arrow.
  return (
    <div className="mock-tree">
      {rows.map(([name, depth]) => (
        <div key={name} data-on={name === at} style={{ paddingInlineStart: EDGE + INDENT * depth }}>
          {depth < 2 && '˅ '}
          {name}
        </div>
      ))}
    </div>
  )
}
