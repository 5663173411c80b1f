import { useEffect, useState } from 'react'
import { flushSync } from 'react-dom'

/** Whether the page is being printed. The change is drawn at once, since the print is laid out right after it. */
export function usePrinting(): boolean {
  const [isPrinting, setPrinting] = useState(false)

  useEffect(() => {
    const begin = () => flushSync(() => setPrinting(true))
    const end = () => setPrinting(false)
    window.addEventListener('beforeprint', begin, true)
    window.addEventListener('afterprint', end)
    return () => {
      window.removeEventListener('beforeprint', begin, true)
      window.removeEventListener('afterprint', end)
    }
  }, [])

  return isPrinting
}
