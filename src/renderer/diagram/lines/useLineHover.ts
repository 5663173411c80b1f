import { useEffect, useRef, useState } from 'react'

/** Long enough to reach the label from its line. */
const HOVER_LEAVE_MS = 150

/** Whether the pointer rests on a line or its label. */
export function useLineHover() {
  const [hovered, setHovered] = useState(false)
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(leaving.current), [])
  return {
    hovered,
    hover: {
      onMouseEnter: () => {
        clearTimeout(leaving.current)
        setHovered(true)
      },
      onMouseLeave: () => {
        leaving.current = setTimeout(() => setHovered(false), HOVER_LEAVE_MS)
      },
    },
  }
}
