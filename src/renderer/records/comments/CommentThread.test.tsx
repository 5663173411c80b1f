import { render, screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useMemo } from 'react'
import { beforeAll, expect, test, vi } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { MarkdownEditor, MarkdownView } from '#renderer/lazyParts.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import type { Comment } from '#renderer/model/kinds/comment.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { usePeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import type { SourcePeople } from '#renderer/shell/sources/providerParts.ts'
import { ShellContext } from '#renderer/shell/sources/useShell.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { translator } from '#shared/words/translate.ts'

import { openShell } from '../../../../test/drivers/openShell.ts'
import { partsAround } from '../../../../test/drivers/partsAround.ts'
import { openScope, type ScopeOptions } from '../../../../test/drivers/scopeDriver.tsx'
import { CommentThread } from './CommentThread.tsx'
import { ScopeComments } from './ScopeComments.tsx'

const ABOUT = { kind: 'element', id: 'crm' }
const t = translator('en')

interface Given extends Pick<ScopeOptions, 'letThrough' | 'readOnly'> {
  /** Nobody has said yet who they are. */
  readonly unsaid?: boolean
  readonly pointed?: { readonly id: string }
  readonly source?: SourcePeople
}

/** A thread as Ada reads and writes it, with a comment of hers and an answer of Bob's. */
async function openThread({ unsaid = false, pointed, source, ...options }: Given = {}) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const ada = landed(await repositories.people.add({ name: 'Ada' })).person.id
  const bob = landed(await repositories.people.add({ name: 'Bob' })).person.id
  if (!unsaid) await repositories.settings.write({ of: 'person' }, { me: ada })

  const parts = partsAround()
  const shell = openShell(repositories, {
    comments: { mayComment: () => true, mayModerate: () => false },
  })
  function Thread() {
    const register = usePeopleRegister({
      repositories,
      source,
      readOnly: false,
      today: () => '2026-06-01',
      failed() {},
    })
    const names = useMemo(() => personNames(register, t), [register])
    return (
      <PersonNamesProvider names={names}>
        <ShellContext value={shell}>
          <PartsContext value={parts}>
            <ScopeComments project={{ path: 'sales' }} pointed={pointed}>
              <CommentThread about={ABOUT} />
            </ScopeComments>
          </PartsContext>
        </ShellContext>
        <DraftQuestion />
      </PersonNamesProvider>
    )
  }
  const comment = (id: string, person: string, more: Partial<Comment> = {}): Comment => ({
    id,
    about: ABOUT,
    by: { person },
    at: '2026-05-01T10:00:00.000Z',
    body: `Words of ${id}`,
    ...more,
  })
  const scope = await openScope({
    ...options,
    model: {
      elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
      comments: [comment('first', ada), comment('answer', bob, { replyTo: 'first' })],
    },
    children: <Thread />,
  })
  await screen.findAllByText('Ada')
  const comments = () => scope.session.current().comments ?? []
  return { scope, ada, bob, comments }
}

beforeAll(() => Promise.all([MarkdownEditor.preload(), MarkdownView.preload()]))

const press = (name: string, at = 0) => userEvent.click(screen.getAllByRole('button', { name }).at(at)!)
const box = (name: string) => screen.getByRole<HTMLTextAreaElement>('textbox', { name })

test('a comment is signed by whoever uses the app, and an answer to an answer goes under the same comment', async () => {
  const { ada, comments } = await openThread()
  await userEvent.type(box('Write a comment'), ' Why? {Control>}{Enter}{/Control}')
  expect(comments().at(-1)).toMatchObject({ id: 'cm1', about: ABOUT, by: { person: ada }, body: 'Why?' })
  expect(box('Write a comment').value).toBe('')

  await press('Reply', 1)
  await userEvent.type(box('Write a reply'), 'Because')
  await press('Reply', 2)
  expect(comments().at(-1)).toMatchObject({ body: 'Because', replyTo: 'first' })
  expect(screen.queryByRole('textbox', { name: 'Write a reply' })).toBeNull()
})

test('who writes is asked once, and to cancel that keeps the words', async () => {
  const { ada, comments } = await openThread({ unsaid: true })
  await userEvent.type(box('Write a comment'), 'Why?')
  await press('Comment')
  await press('Cancel')
  expect(box('Write a comment').value).toBe('Why?')

  await press('Comment')
  await press('Ada')
  expect(comments().at(-1)).toMatchObject({ body: 'Why?', by: { person: ada } })
  await screen.findAllByText(/you/)
})

test('where people sign in nobody picks another name to write under', async () => {
  await openThread({ source: { me: () => undefined } })
  await screen.findByText(/your account is not linked/)
  expect(screen.queryByRole('textbox')).toBeNull()
  expect(screen.queryByRole('button', { name: 'Reply' })).toBeNull()
})

test('words that were refused stay in their field', async () => {
  const { scope, comments } = await openThread()
  await press('Reply')
  await userEvent.type(box('Write a reply'), 'Lost?')
  scope.dispatch({
    type: 'transaction',
    commands: comments().map(({ id }) => ({ type: 'comment.take', id })),
  })
  await press('Reply', -1)
  expect(screen.getByRole('alert').textContent).toBe('The comment was not written.')
  expect([box('Write a reply').value, comments()]).toEqual(['Lost?', []])
})

test('an edit does not silently replace what was written elsewhere meanwhile', async () => {
  const { scope, comments } = await openThread()
  await press('More for this comment')
  await userEvent.click(screen.getByRole('menuitem', { name: 'Edit' }))
  await userEvent.type(box('Edit'), ', more')
  scope.dispatch({ type: 'comment.update', id: 'first', body: 'From my phone' })
  await press('Save')
  expect(comments()[0]?.body).toBe('From my phone')
  expect(screen.getByRole('alert').textContent).toMatch(/^Someone else changed this/)
  await press('Save')
  expect(comments()[0]).toMatchObject({ body: 'Words of first, more', edited: expect.any(String) })
})

test('other words are asked about before a second reply or edit takes their place', async () => {
  await openThread()
  await press('Reply')
  await userEvent.type(box('Write a reply'), 'Half a')
  await userEvent.click(screen.getAllByRole('button', { name: 'Reply' })[0]!)
  expect(screen.queryByRole('dialog')).toBeNull()
  await press('More for this comment')
  await userEvent.click(screen.getByRole('menuitem', { name: 'Edit' }))
  await userEvent.click(within(screen.getByRole('dialog')).getAllByRole('button')[0]!)
  expect(box('Write a reply').value).toBe('Half a')
})

test('a deleted comment leaves its answers, and can be put back as it was', async () => {
  const { comments } = await openThread()
  const [first] = comments()
  await press('More for this comment')
  await userEvent.click(screen.getByRole('menuitem', { name: /^Delete/ }))
  expect(comments()[0]).toMatchObject({ body: '', removed: {} })
  expect([screen.getByText('Words of answer'), screen.getByText('Comments (1)')]).toHaveLength(2)
  await press('Put back')
  expect(comments()[0]).toEqual(first)
})

test('somebody who may only read the scope still comments where the source lets them', async () => {
  const { scope, comments } = await openThread({ readOnly: true, letThrough: onlyComments })
  await userEvent.type(box('Write a comment'), 'Why?')
  await press('Comment')
  expect(comments().at(-1)?.body).toBe('Why?')
  expect(scope.dispatch({ type: 'element.delete', id: 'crm' })).toBeUndefined()
  // Only their own words, since they do not moderate.
  expect(screen.getAllByRole('button', { name: 'More for this comment' })).toHaveLength(2)
})

test('the comment that was asked for is shown', async () => {
  const shown: (string | undefined)[] = []
  vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(function (this: Element) {
    shown.push((this as HTMLElement).dataset['commentId'])
  })
  await openThread({ pointed: { id: 'answer' } })
  await waitFor(() => expect(shown).toEqual(['answer']))
})

test('a comment tells by name with which element it came from another scope', async () => {
  const { scope, comments } = await openThread()
  scope.dispatch({ type: 'comment.put', comment: { ...comments()[0], from: { ...ABOUT, scope: 'it' } } })
  expect(screen.getByText('Came with CRM')).toBeTruthy()
})

test('the thread of a record that another scope keeps is read there', async () => {
  const scope = await openScope({
    children: (
      <PartsContext value={partsAround()}>
        <ScopeComments project={{ path: 'sales' }}>
          <CommentThread about={ABOUT} scope="it" nameOfScope="IT" onOpenScope={() => {}} />
        </ScopeComments>
      </PartsContext>
    ),
  })
  expect(screen.getByRole('button', { name: 'Open IT' })).toBeTruthy()
  expect(screen.queryByRole('textbox')).toBeNull()
  await scope.leave()
  expect(render(<CommentThread about={ABOUT} />).container.textContent).toBe('')
})
