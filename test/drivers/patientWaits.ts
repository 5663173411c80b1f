import { vi } from 'vitest'

import { PATIENCE_MS } from './patience.ts'

const { waitFor } = vi
/** It has no setting of its own for this. */
vi.waitFor = (holds) => waitFor(holds, { timeout: PATIENCE_MS })
