import { render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { type FormEvent, useMemo, useState } from 'react'
import { expect, test, vi } from 'vitest'

import { answerLeave, leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { isTypedOverNewer } from '#renderer/kit/drafts/writeTyped.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { usePeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { InApp } from '#test/drivers/frameDriver.tsx'

import { personEdit } from './personEdit.tsx'
import { PersonPicker } from './PersonPicker.tsx'
import { PersonRefField } from './PersonRefField.tsx'
import { useSaying } from './useSaying.ts'

interface Given {
  readonly repositories: Repositories
  readonly readOnly?: boolean
}

const useRegister = ({ repositories, readOnly = false }: Given) =>
  usePeopleRegister({ repositories, readOnly, today: () => '2026-06-01', failed() {} })

async function registerWith(...names: readonly string[]) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const ids = new Map<string, string>()
  for (const name of names) ids.set(name, landed(await repositories.people.add({ name })).person.id)
  return { repositories, ids }
}

const answered = vi.fn((answer: FormEvent) => answer.preventDefault())

/** A form with a picker, and what it has picked so far. */
function Picking(given: Given) {
  const register = useRegister(given)
  const saying = useSaying()
  const [value, setValue] = useState<string>()
  return (
    <form onSubmit={answered}>
      <PersonPicker register={register} saying={saying} value={value} onChange={setValue} />
      <output aria-label="Picked">{value}</output>
      <p>{saying.said?.text}</p>
      <button type="submit">Save</button>
    </form>
  )
}
const picked = () => screen.getByRole('status', { name: 'Picked' }).textContent
const matches = () => screen.queryAllByRole('listitem').map(({ textContent }) => textContent)

test('the first eight who are still here are offered, and Enter picks the only one who fits', async () => {
  const names = Array.from('ihgfedcba', (letter) => `Person ${letter}`)
  const { repositories, ids } = await registerWith('Zoë Left', ...names)
  await repositories.people.leave(ids.get('Zoë Left')!, '2026-05-01')
  render(<Picking repositories={repositories} />, { wrapper: InApp })
  await waitFor(() => expect(matches()).toEqual(names.toReversed().slice(0, 8)))

  const search = screen.getByRole('searchbox')
  await userEvent.type(search, 'person{Enter}')
  expect(picked()).toBe('')
  await userEvent.type(search, ' Í{Enter}')
  expect(picked()).toBe(ids.get('Person i'))
  await userEvent.type(search, 'zoe left{Enter}')
  expect(screen.getByText('Nobody found for “zoe left”.')).toBeTruthy()
  expect(answered).not.toHaveBeenCalled()
  await userEvent.type(search, '{Escape}{Enter}')
  expect(answered).toHaveBeenCalledOnce()

  // The second Enter picks nobody else.
  await userEvent.type(search, 'person h{ArrowDown}{Enter}{Enter}')
  expect(picked()).toBe(ids.get('Person h'))
  expect(answered).toHaveBeenCalledTimes(2)
})

test('Enter chooses whoever is meant, and neither answers the form with it nor takes them away again', async () => {
  const { repositories, ids } = await registerWith('Ada Lind', 'Ada Moor')
  const written: (PersonReference | undefined)[] = []
  function SeenBy() {
    const register = useRegister({ repositories })
    const names = useMemo(() => personNames(register, (key) => key), [register])
    const [value, setValue] = useState<PersonReference>()
    const write = (next: PersonReference | undefined) => {
      written.push(next)
      setValue(next)
    }
    return (
      <form onSubmit={answered}>
        <PersonRefField commit="blur" label="Seen by" names={names} value={value} onChange={write} />
        <p>{register.people?.length}</p>
        <button type="submit">Save</button>
      </form>
    )
  }
  answered.mockClear()
  render(<SeenBy />)
  await screen.findByText('2')
  const field = screen.getByRole('combobox', { name: 'Seen by' })
  await userEvent.type(field, 'Ada{Enter}')
  await userEvent.type(field, ' L{Enter}{Enter}')
  expect(written).toEqual(['Ada', { person: ids.get('Ada Lind') }])
  expect(answered).not.toHaveBeenCalled()
})

test('somebody new is added once and picked, unless the register has them already', async () => {
  const { repositories, ids } = await registerWith('Ada Lind')
  render(<Picking repositories={repositories} />, { wrapper: InApp })
  await userEvent.type(screen.getByRole('searchbox'), 'Bob')
  await userEvent.click(screen.getByRole('button', { name: 'Add a new person' }))
  await userEvent.keyboard('{Enter}{Enter}')
  await waitFor(() => expect(screen.getByText('Bob was added.')).toBeTruthy())
  const { people } = await repositories.people.list()
  expect(people.map(({ name }) => name)).toEqual(expect.arrayContaining(['Ada Lind', 'Bob']))
  expect(people).toHaveLength(2)
  // The next Enter is to answer the form, and not to take Bob away.
  expect(document.activeElement).toBe(screen.getByRole('searchbox'))
  expect(picked()).toBe(people.find(({ name }) => name === 'Bob')?.id)

  await userEvent.click(screen.getByRole('button', { name: 'Add a new person' }))
  await userEvent.type(screen.getByLabelText('Name'), 'ada lind{Enter}')
  expect(picked()).toBe(ids.get('Ada Lind'))
})

test('a register that is only read offers nobody new', async () => {
  const { repositories } = await registerWith('Ada')
  render(<Picking repositories={repositories} readOnly />, { wrapper: InApp })
  await waitFor(() => expect(matches()).toEqual(['Ada']))
  expect(screen.queryByRole('button', { name: 'Add a new person' })).toBeNull()
})

interface OwnerRowProps extends Given {
  readonly began?: PersonReference
  readonly onChange: (next: PersonReference | undefined) => void
}

/** A row that names a person, whom others can replace. */
function OwnerRow({ began, onChange, ...given }: OwnerRowProps) {
  const register = useRegister(given)
  const [value, setValue] = useState(began)
  const names = useMemo(() => personNames(register, (key) => key), [register])
  const write = (next: PersonReference | undefined) => {
    onChange(next)
    setValue(next)
  }
  return (
    <PersonNamesProvider names={names}>
      <PropertyRows>
        <PropertyRow
          label="Owner"
          value={names.text(value)}
          edit={personEdit({ label: 'Owner', value, onChange: write })}
        />
      </PropertyRows>
      <p>{register.people?.length}</p>
      <button onPointerEnter={() => setValue('Theirs')}>Others</button>
    </PersonNamesProvider>
  )
}

test.each([
  { typed: 'ada{ArrowDown}{Enter}', owner: 'picked' },
  { typed: 'ada l{Enter}', owner: 'picked' },
  { typed: 'AL{Enter}', owner: 'AL' },
  { typed: 'The night shift{Enter}', owner: 'The night shift' },
  { typed: ' Ops {Tab}{Tab}', owner: 'Ops' },
  { typed: 'nobody{Escape}', owner: undefined },
])('in a row $typed names $owner', async ({ typed, owner }) => {
  const { repositories, ids } = await registerWith('Ada Lind')
  const written: (PersonReference | undefined)[] = []
  render(<OwnerRow repositories={repositories} onChange={(next) => written.push(next)} />)
  await screen.findByText('1')
  await userEvent.click(screen.getByRole('button', { name: /Owner/ }))
  await userEvent.type(await screen.findByRole('combobox', { name: 'Owner' }), typed)
  const said = owner === 'picked' ? { person: ids.get('Ada Lind') } : owner
  expect(written).toEqual(said === undefined ? [] : [said])
  expect(screen.queryByRole('combobox')).toBeNull()
})

test.each(['{Enter}', '{Tab}{Tab}'])('a name that is emptied and left by %s is taken away', async (left) => {
  const { repositories } = await registerWith()
  const written: unknown[] = []
  render(<OwnerRow began="Ops" repositories={repositories} onChange={(next) => written.push(next)} />)
  await userEvent.click(screen.getByRole('button', { name: /Owner/ }))
  await userEvent.clear(await screen.findByRole('combobox', { name: 'Owner' }))
  await userEvent.keyboard(left)
  expect(written).toEqual([undefined])
})

test('a name that is being typed is asked about before somebody leaves', async () => {
  const { repositories } = await registerWith()
  const written: unknown[] = []
  render(<OwnerRow repositories={repositories} onChange={(next) => written.push(next)} />)
  await userEvent.click(screen.getByRole('button', { name: /Owner/ }))
  const field = await screen.findByRole('combobox', { name: 'Owner' })
  await userEvent.type(field, 'Ops')
  const go = vi.fn()
  leaveWithDrafts(go)
  // The question takes the focus.
  field.blur()
  expect([go.mock.calls, written]).toEqual([[], []])
  answerLeave(false)
  await userEvent.type(field, '{Enter}')
  leaveWithDrafts(go)
  expect([go.mock.calls, written]).toEqual([[[]], ['Ops']])
})

test.each([
  { what: 'what one took away oneself', others: false },
  { what: 'whom others have named since', others: true },
])('a name typed over $what says so: $others', async ({ others }) => {
  const { repositories } = await registerWith()
  const written: unknown[] = []
  const onChange = (next?: PersonReference) => void written.push([next, isTypedOverNewer()])
  render(<OwnerRow began={{ person: 'gone' }} {...{ repositories, onChange }} />)
  await userEvent.click(screen.getByRole('button', { name: /Owner/ }))
  await userEvent.click(await screen.findByRole('button', { name: /^Remove/ }))
  const field = await screen.findByRole('combobox', { name: 'Owner' })
  await userEvent.type(field, 'Op')
  if (others) await userEvent.hover(screen.getByRole('button', { name: 'Others' }))
  await userEvent.type(field, 's{Enter}')
  expect(written).toEqual([
    [undefined, false],
    ['Ops', others],
  ])
})

function SeenBy({ repositories }: { readonly repositories: Repositories }) {
  const register = usePeopleRegister({
    repositories,
    readOnly: false,
    today: () => '2026-06-01',
    failed() {},
  })
  const names = useMemo(() => personNames(register, (key) => key), [register])
  const [value, setValue] = useState<PersonReference>()
  return (
    <>
      <PersonRefField label="Seen by" names={names} value={value} onChange={setValue} />
      <p>{register.people?.length}</p>
    </>
  )
}

test.each([
  { typed: 'Ilse', person: 'Ilse Verbruggen' },
  { typed: 'jan berg', person: 'Jan Berg' },
])('Enter after $typed keeps $person', async ({ typed, person }) => {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const name of ['Ilse Verbruggen', 'Jan Bergman', 'Jan Berg']) {
    landed(await repositories.people.add({ name }))
  }
  render(<SeenBy repositories={repositories} />)
  await screen.findByText('3')
  await userEvent.type(screen.getByRole('combobox', { name: 'Seen by' }), `${typed}{Enter}`)
  expect(screen.queryByRole('button', { name: `Remove ${person}` })).not.toBeNull()
})

test('Enter in the search for a person, with several or none found, leaves the form around it unanswered', async () => {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const people: string[] = []
  for (const name of ['Ada Lind', 'Ada Moor', 'Bob']) {
    people.push(landed(await repositories.people.add({ name })).person.id)
  }
  const submitted = vi.fn((event: FormEvent) => event.preventDefault())
  function Form() {
    const register = usePeopleRegister({
      repositories,
      readOnly: false,
      today: () => '2026-06-01',
      failed() {},
    })
    const saying = useSaying()
    const [value, setValue] = useState<string | undefined>(people[2])
    return (
      <form onSubmit={submitted}>
        <PersonPicker register={register} saying={saying} value={value} onChange={setValue} />
        <button type="submit">Save</button>
      </form>
    )
  }
  render(<Form />, { wrapper: InApp })
  await waitFor(() => expect(screen.getAllByRole('listitem')).toHaveLength(3))
  await userEvent.type(screen.getByRole('searchbox'), 'ada{Enter}')
  await userEvent.type(screen.getByRole('searchbox'), ' nobody{Enter}')
  expect(submitted).not.toHaveBeenCalled()
})
