/*
 * Loads the sibling sample modules up front and passes them on as a list.
 */
import type { ComponentType } from 'react'

import { drawSample } from './drawSample.tsx'

const FILES = import.meta.glob<Record<string, ComponentType>>('./*Samples.tsx', { eager: true })

drawSample(Object.values(FILES))
