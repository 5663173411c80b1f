import { fireEvent, render, renderHook, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { BrowserDocumentGateway } from '#renderer/host/documentGateway.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { useFilePicker } from '#renderer/shell/workingFiles/useFilePicker.tsx'
import { carryScopes } from '#renderer/storage/workingFile/packWorkingFile.ts'
import { WORKING_FILE_INTERCHANGE } from '#renderer/storage/workingFile/workingFileInterchange.ts'
import { type ScopeOptions, openScope } from '#test/drivers/scopeDriver.tsx'

import { type ScopeFilesGiven, useProjectFiles } from './useScopeFiles.ts'

const PNG = new File([new Uint8Array([0x89, 0x50, 0x4e, 0x47])], 'Floor plan.png', { type: 'image/png' })

async function filesOver(given: Partial<ScopeFilesGiven> = {}, options?: ScopeOptions) {
  const scope = await openScope(options)
  const notify = vi.fn()
  const { result } = renderHook(() =>
    useProjectFiles({
      session: scope.session,
      documents: new BrowserDocumentGateway(),
      interchange: { ...WORKING_FILE_INTERCHANGE, accepts: '' },
      askPassword: async () => undefined,
      underWay: (_, work) => work(),
      landing: { askDestination: async () => 'here', confirmReplace: async () => true },
      keepsHistory: async () => false,
      carryOut: (held = []) => carryScopes(held),
      putPicture: async (name, bytes) => ({
        name,
        mediaType: 'image/png',
        contentAddress: `sha256:${'0'.repeat(64)}`,
        size: bytes.length,
        width: 0,
        height: 0,
      }),
      notify,
      s: (key) => key,
      ...given,
    }),
  )
  return { scope, files: result.current, told: () => notify.mock.calls.map(([words]) => words as unknown) }
}

const fileOf = async (...paths: string[]) =>
  (await carryScopes(paths.map((path) => bareScope(path, path || 'Top')))).bytes

test('where only the open scope can be replaced, a file with one scope lands and one with several does not', async () => {
  const { scope, files, told } = await filesOver()
  await scope.act(async () => files.openDocument('a.tolmar', await fileOf('', 'below')))
  expect([scope.session.model.name, told()]).toEqual(['Sales', ['shell.workingSetNotHere']])

  await scope.act(async () => files.openDocument('a.tolmar', await fileOf('')))
  expect([scope.session.model.name, told().at(-1)]).toEqual(['Top', 'shell.workingFileLoaded'])
})

test('a scope that may only be read is not replaced', async () => {
  const adoptWorkingSet = vi.fn<NonNullable<ScopeFilesGiven['adoptWorkingSet']>>()
  const { scope, files } = await filesOver({ adoptWorkingSet }, { readOnly: true })
  await scope.act(async () => files.openDocument('a.tolmar', await fileOf('')))
  expect(adoptWorkingSet).not.toHaveBeenCalled()
})

test('a scope that does not read is put right from a file, whoever may change it', async () => {
  const adoptWorkingSet = vi.fn(async () => ({ setAside: ['model.json.unread'] }))
  const onPutBack = vi.fn()
  const { scope, files, told } = await filesOver({ adoptWorkingSet, onPutBack }, { readOnly: true })
  await scope.act(async () => files.openDocument('a.tolmar', await fileOf('')))
  expect(adoptWorkingSet.mock.lastCall).toMatchObject([{}, { putBack: { subject: 'history.beforeReplace' } }])
  expect(onPutBack).toHaveBeenCalledTimes(1)
  expect(told()).toEqual(['shell.workingFileLoaded history.keptBeside'])
})

test('a picture joins the library under a name of its own, and leaves it', async () => {
  const { scope, files, told } = await filesOver()
  const name = await scope.act(() => files.addImage(PNG))
  expect(name).toMatch(/^floor-plan-.*\.png$/)
  expect(scope.session.currentImages().map((image) => image.name)).toEqual([name])

  await scope.act(() => files.addImage(new File([], 'a.gif', { type: 'image/gif' })))
  expect(told()).toEqual(['shell.imageBadType'])
  await scope.act(() => files.removeImage(name!))
  expect(scope.session.currentImages()).toEqual([])
})

test('the same file can be picked twice in a row', () => {
  const onPick = vi.fn()
  const Picker = () => useFilePicker({ accept: '.png', onPick, testId: 'picker' }).input
  render(<Picker />)
  const input = screen.getByTestId<HTMLInputElement>('picker')
  const pick = () => fireEvent.change(input, { target: { files: [PNG] } })
  pick()
  expect(input.value).toBe('')
  pick()
  expect(onPick.mock.calls).toEqual([[PNG], [PNG]])
})
