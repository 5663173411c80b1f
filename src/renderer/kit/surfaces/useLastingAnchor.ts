import type { PopoverProps } from '@mui/material/Popover'
import { useMemo } from 'react'

type Anchor = PopoverProps['anchorEl']

/** What a surface hangs from. It stays where it was when somebody else's change takes its element away. */
export function useLastingAnchor(anchor: Anchor): Anchor {
  return useMemo(() => (anchor instanceof Element ? lasting(anchor) : anchor), [anchor])
}

function lasting(element: Element): Anchor {
  let place: DOMRect | undefined
  return {
    nodeType: Node.ELEMENT_NODE,
    getBoundingClientRect() {
      if (element.isConnected || !place) place = element.getBoundingClientRect()
      return place
    },
  }
}
