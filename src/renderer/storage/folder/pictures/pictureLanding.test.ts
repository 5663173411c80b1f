/*
 * These tests run picture changes against a real temporary folder and compare what the
 * repositories answer with the files on disk. A picture is first put, which hands over its bytes,
 * and then named by a step that is applied to the scope. Failures are brought about by making the
 * store's save reject, by changing files behind the repositories' back, or by a folder that hides
 * a path. Opening the same root again checks what outlasts one opening.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { folderMemory, openedFolder } from '#test/drivers/openedFolder.ts'
import { addDuty, PNG } from '#test/drivers/storeContract.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

const ORG = {
  'scope.json': stableJson({ name: 'Org', id: 'org' }),
  'model.json': stableJson({ elements: [], relations: [] }),
}

/** A folder whose pictures a person changes, one opening after the other. */
async function pictureFolder(files: Record<string, string> = {}, trouble = {}) {
  const root = await temporaryFolder({ ...ORG, ...files })
  const memory = folderMemory()
  // The root and the memory are shared by all openings of one test, so a later opening meets the
  // files that an earlier one wrote.
  const open = () => openedFolder(grantedFolder(root, trouble), memory)
  // Puts the bytes but does not apply anything: the caller gets the work that names the picture,
  // and can apply it later, twice or together with other work.
  const add = async ({ repositories: { images } }: ReturnType<typeof open>, name: string, bytes = PNG) => {
    const kept = landed(await images.put('org', name, bytes))
    // What the put answered is spread last, so its fields win over the assumed ones.
    const image = { name, mediaType: 'image/png', size: bytes.length, width: 1, height: 1, ...kept }
    return { scope: 'org', steps: [stepOf({ type: 'image.add', image })] }
  }
  return { root, open, add }
}

const remove = (name: string) => ({ scope: 'org', steps: [stepOf({ type: 'image.remove', name })] })

test('a picture that was taken out comes back by undo, also one of an earlier opening', async () => {
  const { root, open, add } = await pictureFolder()
  const first = open()
  landed(await first.repositories.scopes.apply([await add(first, 'a.png')]))

  const { scopes, images } = open().repositories
  const image = (await images.find('org', 'a.png'))!
  // Deleting the file stages its bytes under their content address. The later add step relies on
  // that, as it names the picture without a new put.
  landed(await scopes.apply([remove('a.png')]))
  expect(Object.keys(await filesIn(root))).not.toContain('images/a.png')
  landed(await scopes.apply([{ scope: 'org', steps: [stepOf({ type: 'image.add', image })] }]))
  expect((await images.bytes('org', 'a.png'))?.bytes).toEqual(PNG)
})

test('two pictures may change places', async () => {
  const { open, add } = await pictureFolder()
  const first = open()
  // One byte more gives the second picture another content address, so the two files can be told
  // apart.
  const other = Uint8Array.from([...PNG, 4])
  landed(await first.repositories.scopes.apply([await add(first, 'a.png'), await add(first, 'b.png', other)]))

  const { scopes, images } = open().repositories
  const [a, b] = (await images.list('org', '')).images
  const steps = [remove('a.png'), remove('b.png')].flatMap((work) => work.steps)
  const swapped = [
    { ...a!, name: 'b.png' },
    { ...b!, name: 'a.png' },
  ].map((image) => stepOf({ type: 'image.add', image }))
  // Both names survive, so each file is overwritten with the other's bytes. Whichever is written
  // first has its old bytes staged beforehand; without that, the second would find them gone.
  landed(await scopes.apply([{ scope: 'org', steps: [...steps, ...swapped] }]))
  expect((await images.bytes('org', 'a.png'))?.bytes).toEqual(other)
  expect((await images.bytes('org', 'b.png'))?.bytes).toEqual(PNG)
})

test('a refused write leaves every picture file as it was', async () => {
  const { root, open, add } = await pictureFolder({ 'images/held.png': 'held' })
  const folder = open()
  const { scopes } = folder.repositories
  const replaced = await add(folder, 'held.png')
  const work = [remove('held.png'), replaced, await add(folder, 'new.png')]
  // One work overwrites a file and the other creates one, so putting back has to restore the old
  // bytes of held.png and remove new.png.
  const before = await filesIn(root)
  const refusing = vi.spyOn(folder.tree.store, 'saveTogether')
  // Rejects a single save. The picture files are written before the rows that name them, so they
  // are already on disk when this refusal comes.
  refusing.mockRejectedValueOnce(new ShellError('shell.scopeMoved'))
  expect(await scopes.apply(work)).toEqual({ refused: 'shell.scopeMoved', scope: 'org' })
  expect(await filesIn(root)).toEqual(before)

  const unread = new ShellError('folder.unreadInTheWay', { files: 'model.json' })
  refusing.mockRejectedValueOnce(unread)
  // This error is thrown on to the caller instead of being answered as a refusal, yet the files
  // must be put back all the same.
  await expect(scopes.apply(work)).rejects.toBe(unread)
  expect(await filesIn(root)).toEqual(before)

  // No rejection is left, so the real save runs. The same work lands without another put, so the
  // bytes must have outlasted both failures.
  landed(await scopes.apply(work))
  expect(new Uint8Array(await readFile(join(root, 'images/held.png')))).toEqual(PNG)
})

test('a file that a stopped write left behind is the picture, any other in its place is not', async () => {
  const { root, open, add } = await pictureFolder()
  const folder = open()
  const { scopes, images } = folder.repositories
  const [ours, theirs] = [await add(folder, 'ours.png'), await add(folder, 'theirs.png')]
  vi.spyOn(folder.tree.store, 'saveTogether').mockRejectedValueOnce(new Error('stopped'))
  await expect(scopes.apply([ours])).rejects.toThrow('stopped')
  // The file may already count as part of the library here. The step that adds it must still land,
  // and must not be refused because its name is taken.
  landed(await scopes.apply([ours]))
  expect((await images.list('org', '')).images.map(({ name }) => name)).toEqual(['ours.png'])

  const read = folder.tree.read.bind(folder.tree)
  vi.spyOn(folder.tree, 'read').mockImplementationOnce(async (id) => {
    const state = await read(id)
    // Written after the state was read, so the landing believes the name is free. Creating the
    // file then fails, and its content has another address than the picture, which refuses the
    // write.
    await writeFile(join(root, 'images/theirs.png'), 'other')
    return state
  })
  expect(await scopes.apply([theirs])).toEqual({ refused: 'shell.scopeMoved', scope: 'org' })
  expect(await readFile(join(root, 'images/theirs.png'), 'utf8')).toBe('other')
})

test('an empty file that a stopped tab left behind keeps no picture from its name', async () => {
  const { open, add } = await pictureFolder({ 'images/a.png': '' })
  const folder = open()
  const { scopes, images } = folder.repositories
  // Without content the file yields no entry, so its name stays free for the add below.
  expect((await images.list('org', '')).images).toEqual([])
  landed(await scopes.apply([await add(folder, 'a.png')]))
  expect((await images.bytes('org', 'a.png'))?.bytes).toEqual(PNG)
})

test('a picture that will not read is no picture of the scope, and stays', async () => {
  const { root, open, add } = await pictureFolder(
    { 'images/locked.png': 'locked' },
    { hides: (path: string) => path === 'images/locked.png' },
  )
  const folder = open()
  landed(await folder.repositories.scopes.apply([await add(folder, 'a.png')]))
  // The sweep after a write goes by the library and not by the folder, so a file that never became
  // an entry is not deleted.
  expect(Object.keys(await filesIn(root))).toContain('images/locked.png')
  expect(folder.reports.map(({ message }) => message)).toContain('a picture could not be read')
})

test("a drawing's picture lies under its address, for as long as a drawing shows it", async () => {
  const { root, open } = await pictureFolder()
  const { scopes, images } = open().repositories
  const svg = new TextEncoder().encode('<svg xmlns="http://www.w3.org/2000/svg"/>')
  const { contentAddress } = landed(await images.put('org', 'drawing.svg', svg))
  const { model, images: library } = (await scopes.state('org'))!
  const drawing = { xml: '', links: [], picture: contentAddress }
  const show = (diagrams: readonly object[]) => ({
    scope: 'org',
    steps: [stepOf({ type: 'scope.replace', content: { model: { ...model, diagrams }, images: library } })],
  })
  // The file name is the content address without its prefix, inside a dot folder of the scope's
  // pictures.
  const path = `images/.drawings/${contentAddress.slice('sha256:'.length)}.svg`
  await mkdir(join(root, 'images/.drawings'), { recursive: true })
  // An empty file in the way must be filled, not taken for the finished picture.
  await writeFile(join(root, path), '')
  landed(await scopes.apply([show([{ id: 'd', name: 'D', kind: 'drawing', members: [], drawing }])]))
  expect(Object.keys(await filesIn(root))).toContain(path)

  const next = open().repositories
  const held = { mediaType: 'image/svg+xml', bytes: svg }
  expect(await next.images.bytesAt('org', contentAddress)).toEqual(held)
  expect((await next.images.list('org', '')).images).toEqual([])
  await writeFile(join(root, path), 'other')
  // The address promises the content, so a file whose bytes no longer match it is not handed out.
  expect(await next.images.bytesAt('org', contentAddress)).toBeUndefined()

  const drawn = await readFile(join(root, 'diagrams/d.json'))
  // With its only drawing unreadable, the scope seems to show no picture. An unrelated write must
  // not sweep the file away, as the unread drawing may still need it.
  await writeFile(join(root, 'diagrams/d.json'), '<<<<<<< HEAD')
  landed(await next.scopes.apply([{ scope: 'org', steps: [stepOf(addDuty('one'))] }]))
  await writeFile(join(root, 'diagrams/d.json'), drawn)
  expect(Object.keys(await filesIn(root))).toContain(path)
  // Now every drawing reads and none shows the picture, so the sweep may delete it.
  landed(await next.scopes.apply([show([])]))
  expect(Object.keys(await filesIn(root))).not.toContain(path)
})
