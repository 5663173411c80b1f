/*
 * Describes four families of records by the fields that their commands may deal with, and joins
 * what comes of them in one table. Names under lists also stand among the fields of their family.
 */
import { plainFamily } from '../commands/plainFamily.ts'

const unitTypes = plainFamily('unitTypes', {
  fields: {
    name: true,
    purpose: true,
    top: true,
    within: true,
    spans: true,
    slots: true,
    limit: true,
    order: true,
    from: true,
    until: true,
    successors: true,
    basedOn: true,
    alsoBasedOn: true,
  },
  lists: ['within', 'slots'],
})

const roles = plainFamily('roles', {
  fields: {
    name: true,
    short: true,
    purpose: true,
    description: true,
    manages: true,
    duties: true,
    reportsTo: true,
    order: true,
    from: true,
    until: true,
    successors: true,
    basedOn: true,
    alsoBasedOn: true,
  },
  lists: ['duties'],
})

const responsibilities = plainFamily('responsibilities', {
  fields: { name: true, description: true, group: true, order: true, basedOn: true },
})

const operatingRules = plainFamily('operatingRules', { fields: { role: true } })

/**
 * The families are spread into one object, so of two equal keys the later family's would win.
 */
export const OPERATING_MODEL_COMMANDS = {
  ...unitTypes,
  ...roles,
  ...responsibilities,
  ...operatingRules,
}
