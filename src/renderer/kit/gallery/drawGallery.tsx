import type { ComponentType } from 'react'

import { drawSamples } from './drawSamples.tsx'

/** Every component that a file here named for its subject exports is one sample. */
const FILES = import.meta.glob<Record<string, ComponentType>>('./*Samples.tsx', { eager: true })

drawSamples(new Map(Object.values(FILES).flatMap((file) => Object.entries(file))))
