/*
 * Drives the building block pages through the whole home, in English, against repositories in
 * memory. A shared opener sets up four scopes with a few blocks and evaluations, renders at a
 * given place and returns the dialog, the places gone to and the scope store. The tests then act
 * as a person would and check the rows, the fields and where they were led.
 */
import { act, render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { HomePages } from '#renderer/pages/home/HomePages.tsx'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import type { Place } from '#shared/places/place.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'
import { AppAround, type Heard, scopeNamed } from '#test/drivers/frameDriver.tsx'

const t = translator('en')
const block = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'buildingBlock',
  name: id,
  lifecycle: 'live',
  ...more,
})
/**
 * One option is a candidate and one is retired, so the tests can tell whether a retired option is
 * still shown.
 */
const log = block('log', {
  name: 'Log',
  capabilities: [{ id: 'order', text: 'Order' }],
  contexts: [{ id: 'till', name: 'Till', needs: { order: 3 } }],
  sbbs: [
    { id: 'kafka', name: 'Kafka', sort: 'product', status: 'candidate' },
    { id: 'files', name: 'Files', sort: 'inHouse', status: 'retired' },
  ],
})
/**
 * An evaluation of Log, kept in 'it', for its context 'till'; the argument overrides the options
 * and the choice.
 */
const weighed = (more: object) => ({ ...startedEvaluation({ scope: 'it', id: 'log' }, ['till']), ...more })

async function openBlocks(place: Partial<Place>, readOnly = false) {
  const heard: Heard = { places: [], commands: [] }
  const scopes = [
    scopeNamed('', 'Vennmark'),
    ...['it', 'sales', 'care'].map((path) => scopeNamed(path, path)),
  ]
  // The scope 'it' keeps Log and empty, sales has chosen Kafka for Log, and care keeps own, weighs
  // Files for Log and has begun a comparison of empty without any context.
  const models = {
    it: { elements: [log, block('empty')] },
    sales: { evaluations: [weighed({ options: ['kafka'], chosen: 'kafka' })] },
    care: {
      evaluations: [weighed({ options: ['files'] }), startedEvaluation({ scope: 'it', id: 'empty' }, [])],
      elements: [block('own')],
    },
  }
  // Only care is put into the store that takes the writes. The other scopes stand in the models
  // alone, so making a block in sales fails because its scope is not found there.
  const repositories = memoryRepositories()
  await ensureScope(repositories.scopes, 'care', { name: 'care' })
  // The same records as in the models, made by commands, so that what is shown for care and what
  // is written to agree.
  await changeScope(repositories.scopes, 'care', () => [
    ...models.care.elements.map((element) => ({ type: 'element.create', element })),
    ...models.care.evaluations.map((evaluation) => ({ type: 'evaluation.add', evaluation })),
  ])
  render(
    <AppAround
      heard={heard}
      options={{
        scopes,
        models,
        readOnly,
        props: { makeId: (prefix) => prefix, repositories },
        frame: { place: { scope: '', page: 'blocks', ...place } },
      }}
    >
      <HomePages />
    </AppAround>,
  )
  const dialog = await screen.findByRole('dialog', { name: 'Building blocks' })
  return { dialog, places: heard.places, scopes: repositories.scopes }
}

/**
 * Waits for at least one row and fails if none comes. The text of the cells is joined without a
 * space, hence 'Logchosen in 1 scope' for the name Log and its state.
 */
const rowsIn = async (dialog: HTMLElement) =>
  (await within(dialog).findAllByRole('row')).map(({ textContent }) => textContent)

// From the root the blocks of care and 'it' are listed, while at sales only Log matters, because
// sales compares it. Log counts as chosen in 1 scope although care weighs it too, since care has
// not chosen.
test.each([
  {
    scope: '',
    rows: [
      'Kept in care · 1',
      'ownstill empty',
      'Kept in it · 2',
      'emptycompared in 1 scope',
      'Logchosen in 1 scope',
    ],
  },
  { scope: 'sales', rows: ['Kept in it · 1', 'Logchosen in 1 scope'] },
])('the blocks that matter at “$scope” stand under the scopes that keep them', async ({ scope, rows }) => {
  const { dialog } = await openBlocks({ scope })
  expect(await rowsIn(dialog)).toEqual(rows)
  // No block name holds 'kaf'; it is found in the option Kafka, while 'lo' is found in the name
  // Log. The search must therefore reach the options and take the two pieces apart.
  await userEvent.type(screen.getByRole('searchbox'), 'kaf lo')
  expect(await rowsIn(dialog)).toEqual(['Kept in it · 1', 'Logchosen in 1 scope'])
})

test('the name of a new block stays when it could not be made', async () => {
  await openBlocks({ scope: 'sales' })
  await userEvent.click(screen.getByRole('button', { name: t('blocks.new') }))
  const name = screen.getByRole('textbox', { name: 'Name' })
  expect(screen.getByRole('combobox', { name: t('blocks.colKeptIn') }).textContent).toContain('sales')
  await userEvent.type(name, 'Sign-in{Enter}')
  expect(await screen.findByText(t('shell.scopeGone'))).toBeTruthy()
  expect(name).toHaveProperty('value', 'Sign-in')
})

// When the write lands, the field keeps just what was typed since. When it fails with nothing
// typed, the refused text returns to the field; with something typed, both go into the list,
// refused text first. Whoever had already switched to the list finds the refused text after their
// own, as in 'Fax' and then 'By letter'.
test.each([
  { lands: true, typed: 'By e-mail', field: t('blocks.capabilityText'), holds: 'By e-mail' },
  { lands: false, typed: '', field: t('blocks.capabilityText'), holds: 'By letter' },
  { lands: false, typed: 'By e-mail', field: t('blocks.listField'), holds: 'By letter\nBy e-mail' },
  { lands: false, inList: true, typed: 'Fax', field: t('blocks.listField'), holds: 'Fax\nBy letter' },
])(
  'whoever types “$typed” while a capability is on its way loses no letter, landed: $lands',
  async ({ lands, inList, typed, field, holds }) => {
    const { scopes } = await openBlocks({ scope: 'care', id: 'own', tab: 'requirements' })
    // Taken before the spy replaces the method, and bound because it is called without its object
    // below.
    const apply = scopes.apply.bind(scopes)
    let answer = () => {}
    // The executor runs at once, so answer already holds the resolver when it is called further
    // down.
    const taking = new Promise<void>((answered) => (answer = answered))
    // Placed after the page is set up, so the one write it catches is that of the new capability
    // and not those of the setup.
    vi.spyOn(scopes, 'apply').mockImplementationOnce(async (writes) => {
      await taking
      if (!lands) throw new ShellError('shell.storageFull')
      return apply(writes)
    })
    await userEvent.click(await screen.findByRole('button', { name: t('blocks.addCapability') }))
    await userEvent.keyboard('By letter{Enter}')
    if (inList) await userEvent.click(screen.getByRole('button', { name: t('blocks.pasteList') }))
    if (typed !== '') await userEvent.keyboard(typed)
    // Until this call the write neither lands nor fails, so the typing above happens while it is
    // on its way.
    answer()
    expect(
      await screen.findByText(lands ? t('blocks.added', { name: 'By letter' }) : t('common.pick.notWritten')),
    ).toBeTruthy()
    expect(screen.getByRole('textbox', { name: field })).toHaveProperty('value', holds)
  },
)

test('whoever comes back to a list of capabilities writes on where they were', async () => {
  await openBlocks({ scope: 'care', id: 'own', tab: 'requirements' })
  await userEvent.click(await screen.findByRole('button', { name: t('blocks.addCapability') }))
  await userEvent.click(screen.getByRole('button', { name: t('blocks.pasteList') }))
  const list = screen.getByRole<HTMLTextAreaElement>('textbox', { name: t('blocks.listField') })
  await userEvent.type(list, 'By letter{Enter}By e-mail')
  // 'By letter' has 9 characters, so the caret stands at the end of the first line. The whole text
  // has 19, so a caret thrown to the end or the start on focus would be noticed.
  list.setSelectionRange(9, 9)
  act(() => {
    list.blur()
    list.focus()
  })
  expect(list.selectionStart).toBe(9)
})

test.each([false, true])(
  'a comparison is only read where the scope may not be written: %s',
  async (readOnly) => {
    const { places } = await openBlocks({ id: 'log', tab: 'used', look: 'at=care' }, readOnly)
    // A retired option stays for as long as it is weighed.
    const boxes = await screen.findAllByRole('checkbox')
    expect(boxes).toHaveLength(3)
    // Compares the boxes one by one with the run: a single enabled box fails the read-only run,
    // and a single disabled one fails the other.
    expect(boxes.map((box) => (box as HTMLInputElement).disabled)).toEqual(boxes.map(() => readOnly))
    expect(screen.queryAllByRole('button', { name: t('blocks.propose') })).toHaveLength(readOnly ? 0 : 1)

    if (readOnly) return
    // Files is retired and is listed because care weighs it; once unticked it is no longer
    // offered.
    await userEvent.click(screen.getByRole('checkbox', { name: 'Files' }))
    expect(screen.queryByRole('checkbox', { name: 'Files' })).toBeNull()
    await userEvent.click(screen.getByRole('button', { name: t('blocks.backToList') }))
    // The place opened had no list, so the key is left out altogether. The scope stays the root
    // although the comparison belongs to care.
    expect(places).toEqual([{ scope: '', page: 'blocks' }])
  },
)

test('a comparison without requirements leads to where they are set', async () => {
  const { places } = await openBlocks({ id: 'empty', tab: 'used', look: 'at=care' })
  expect(await screen.findByText(t('blocks.needsUnset'))).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: t('blocks.requirements') }))
  expect(await screen.findByText(t('blocks.requirementsEmpty'))).toBeTruthy()
  // Changing the tab goes through choose and not moves.go, so no new place is recorded.
  expect(places).toEqual([])
})
