import Popper, { type PopperProps } from '@mui/material/Popper'

import { pressStaysHere } from './pressStaysHere.ts'

/** The ready-made popper as a surface of ours. It holds no focus and closes with its owner. */
export function SurfacePopper(given: PopperProps) {
  return <Popper {...pressStaysHere} {...given} />
}
