import { MockTree } from './MockTree.tsx'

/** The organisation that the pictures show. Its names are the same in every language. */
export const ORGANISATION = ['Acme Logistics']
export const SCOPE = [...ORGANISATION, 'Warehouse']
export const VIEW = [...SCOPE, 'Application landscape']

export const VIEWS = ['Application landscape', 'Landscape in 2027']

export const PLACES = ['common.decisions', 'common.observations', 'common.roadmap']

export const PEOPLE = ['Ilse Vermaat', 'Jonas Kettler', 'Priya Nadar', 'Tom Ashdown'] as const

const TREE = [
  ['Acme Logistics', 0],
  ['Warehouse', 1],
  ['Application landscape', 2],
  ['Shared platforms', 1],
  ['Topics', 1],
] as const

export const CHAPTER_TREE = <MockTree rows={TREE} at="Warehouse" />
export const START_TREE = <MockTree rows={TREE.filter(([, depth]) => depth < 2)} at="Warehouse" />
