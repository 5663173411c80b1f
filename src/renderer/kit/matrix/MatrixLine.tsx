interface MatrixLineProps {
  text: string
  hint: string | undefined
}

/** Says in words what the pointer or the focus is on. */
export function MatrixLine({ text, hint }: MatrixLineProps) {
  return (
    <p role="status" className="kit-matrix__line">
      {text}
      {hint && <span> {hint}</span>}
    </p>
  )
}
