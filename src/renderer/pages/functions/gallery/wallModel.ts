import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/* A large sheet of an invented water company. */

/** Areas with who answers for them, and their groupings. What follows a name: + only people do it, ~ with an application that goes, ! nobody yet. */
const AREAS = `
Find and treat water (Sources division)
  Protect the sources: Watch the wells, Agree with farmers+, Judge permits near wells, Mend the fences+, Plan for dry summers!
  Draw water: Run the wells, Measure ground water, Renew old wells+
  Treat water: Run the works, Clean the filters, Keep chemicals in stock, Save power~, Dry and sell the sludge+
  Test the water: Plan the samples, Take samples, Analyse samples, Release the water, Report to the inspectorate
Bring water to the tap (Network division)
  Steer the pressure: Watch the network, Steer pumps and valves, Answer alarms, Close streets in a burst, Model the pressure
  Find leaks: Watch the night flow, Listen for leaks, Locate a leak+, Warn the neighbours+, Reckon the losses!
  Renew pipes: Judge the state of pipes~, Choose what to renew, Design the work, Oversee contractors+, Record what was built~
  Plan the network: Forecast the demand, Connect new streets, Keep water for fires+
Serve customers (Customers division)
  Answer questions: Answer calls, Answer letters and mail, Visit at the door+, Call back in time, Keep the website true
  Settle complaints: Record a complaint, Pay for damage+, Learn from complaints!
  Connect and move: Connect a home, Record a move, End a contract
  Measure use: Keep the meters, Test old meters+, Collect readings~, Judge odd readings, Share readings!
  Make bills: Set tariffs, Check odd bills, Reckon the bills, Print and post bills~, Explain a bill
  Collect payments: Match payments, Remind, Help with debts+
Work in the field (Field service)
  Plan visits: Plan the day, Choose the route, Agree a time, Ask for permits to dig, Plan the shifts
  Repair and fit: Mend a burst, Swap a meter, Close a valve, Change a connection, Restore the street+
Run the company (Corporate division)
  Look after people: Hire and train+, Pay wages, Keep people safe+
  Keep the accounts: Close the month, Pay suppliers, Plan the budget+
  Buy: Choose suppliers+, Place orders, Keep the contracts
  Keep stock: Order parts, Load the vans~, Count the stock~
  Run shared technology: Keep platforms running, Give out accounts, Help when it fails
  Protect personal data: Answer data requests, Judge new uses+, Delete in time!
  Steer the company: Agree on the goals+, Choose the projects+, Follow the results
  Look after buildings: Guard the works, Heat and clean+, Keep the keys!
`

const PHASES = {
  'Move in': [
    'Tell us the new address, home, out',
    'Photograph the meter, camera, out',
    'Check the meter place, meter',
  ],
  'Get water': ['Agree a visit, calendar, out', 'Swap the old meter, wrench', 'Open the tap, drop, out'],
  'See what you use': [
    'Collect the readings, radio',
    'Look at daily use, chart, out',
    'Call when use is odd, phone',
  ],
  Pay: ['Make the first bill, letter', 'Pay the bill, coin, out', 'Explain the bill, person'],
}

const PARTIES = {
  'Customers, out': ['Household, home', 'Business customer, shop', 'Housing association, building'],
  'Our people': [
    'Contact agent, phone',
    'Metering clerk, meter',
    'Meter fitter, wrench',
    'Crew, people',
    'Sampler, flask',
  ],
  'Public bodies, out': [
    'Eleven councils, building',
    'Ministry of housing, bank',
    'Water inspectorate, shield',
  ],
  'Partners, out': ['Clearing bank, coin', 'Weather institute, cloud', 'Meter maker, radio'],
}

type Made = Partial<Element> & Pick<Element, 'kind' | 'name'>

/** The sheet, as many times over as is asked for. */
export function wallModel(times = 1): StoredModel {
  const elements: Element[] = []
  const relations: Relation[] = []
  const add = (made: Made) => {
    const id = `e${elements.length}`
    elements.push({ id, lifecycle: 'live', order: elements.length, ...made })
    return id
  }
  const link = (type: 'assigned' | 'supports', sourceId: string, targetId: string) => {
    relations.push({ id: `r${relations.length}`, type, sourceId, targetId })
  }
  const outsider = add({ kind: 'actor', name: 'Outside', unitTypeId: 'none', outside: true })

  const journeyId = add({ kind: 'step', name: 'From moving in to the first bill' })
  for (const [phase, steps] of Object.entries(PHASES)) {
    const parentId = add({ kind: 'step', name: phase, parentId: journeyId })
    for (const step of steps) {
      const [name = '', icon = '', out] = step.split(', ')
      const id = add({ kind: 'step', name, icon, parentId })
      if (out) link('assigned', outsider, id)
    }
  }
  for (const [group, members] of Object.entries(PARTIES)) {
    const [name = '', out] = group.split(', ')
    const outside = out !== undefined
    const parentId = add({ kind: 'actor', name, outside })
    for (const member of members) {
      const [person = '', icon = ''] = member.split(', ')
      add({ kind: 'actor', name: person, icon, parentId, outside })
    }
  }

  const billing = add({ kind: 'application', name: 'Billing' })
  const oldBilling = add({ kind: 'application', name: 'Old billing', lifecycle: 'retiring' })
  let areaId = ''
  let unitId = ''
  for (const line of Array.from({ length: times }, () => AREAS.trim().split('\n')).flat()) {
    const [, area, unit] = /^(\S.*) \((.*)\)$/.exec(line) ?? []
    if (area && unit) {
      areaId = add({ kind: 'function', name: area, ratings: { maturity: 3 } })
      unitId = add({ kind: 'actor', name: unit, unitTypeId: 'division' })
      link('assigned', unitId, areaId)
      continue
    }
    const [grouping = '', names = ''] = line.trim().split(': ')
    const parentId = add({ kind: 'function', name: grouping, parentId: areaId })
    for (const said of names.split(', ')) {
      const [, name = '', sign] = /^(.*?)([+~!]?)$/.exec(said)!
      const rating = 1 + ((elements.length * 7) % 5)
      const id = add({ kind: 'function', name, parentId, ratings: { maturity: rating } })
      if (sign !== '!') link('assigned', unitId, id)
      if (sign === '' || sign === '~') link('supports', sign ? oldBilling : billing, id)
    }
  }
  const sheet = { id: 'wall', kind: 'sheet', name: 'What we do', journeyId, members: [] } as const
  return { name: 'Vennmark Water', elements, relations, diagrams: [sheet] }
}
