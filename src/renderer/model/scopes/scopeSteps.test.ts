/*
 * Runs applySteps and partlyReadRefusal on one small scope whose picture, client and kind give the
 * steps something to change. Helpers build the commands and wrap them as steps, so a case states
 * only what it sends. The cases cover lists that land, lists that change nothing and lists that
 * are refused, and then what a partly read scope accepts. The fixture is shared, so applySteps
 * must leave its argument untouched.
 */
import { expect, test } from 'vitest'

import { SCOPE_RECORD } from '../differences/recordsChanged.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import { emptyContent, type ScopeContent } from './scopeContent.ts'
import { applySteps, partlyReadRefusal, type Step } from './scopeSteps.ts'

/**
 * The defaults make an entry that image.add accepts; overrides are spread last, so a case can
 * break a single field.
 */
const picture = (name: string, more: Partial<ImageEntry> = {}): ImageEntry => ({
  name,
  mediaType: 'image/png',
  contentAddress: `sha256:${'a'.repeat(64)}`,
  size: 1,
  width: 0,
  height: 0,
  ...more,
})
const content: ScopeContent = {
  ...emptyContent('Sales', { kind: 'domain', client: 'Bee' }),
  images: [picture('logo.png')],
}
/**
 * Ids follow position, s0 then s1, which lets a refusal be traced to its step. The cast lets
 * malformed commands through.
 */
const steps = (...commands: unknown[]) =>
  commands.map((command, at) => ({ stepId: `s${at}`, command, at }) as Step)
const describe = (patch: unknown) => ({ type: 'scope.describe', patch })
const replace = (next: unknown, more = {}) => ({ type: 'scope.replace', content: next, ...more })

test('steps land together and name the records that they changed, the scope last', () => {
  // The removal must come before the addition: names that differ only in case share one key, so
  // the reverse order would be refused as command.taken.
  const answer = applySteps(
    content,
    steps(
      describe({ kind: null, unitTypeId: 'squad' }),
      { type: 'image.remove', name: 'logo.png' },
      { type: 'image.add', image: picture('Logo.png') },
      { type: 'project.settings', patch: { name: 'Care' } },
    ),
  )
  // A null clears the kind while the unmentioned client stays. Names present afterwards are listed
  // before those that are gone, hence Logo.png first.
  expect(answer).toEqual({
    ok: true,
    changed: true,
    content: {
      ...emptyContent('Care', { client: 'Bee', unitTypeId: 'squad' }),
      images: [picture('Logo.png')],
    },
    records: [{ kind: 'image', id: 'Logo.png' }, { kind: 'image', id: 'logo.png' }, SCOPE_RECORD],
  })
})

test.each([
  ['no steps', []],
  ['a description that says the same', [describe({ client: 'Bee', links: null })]],
  ['the same content anew', [replace(structuredClone(content))]],
])('%s leave the very content that stood there', (_, commands) => {
  const answer = applySteps(content, steps(...commands))
  expect(answer).toMatchObject({ changed: false, records: [] })
  // Identity is asked for, not equality: when no record differs, applySteps hands back its own
  // argument, even after a replace built new objects.
  expect(answer.ok && answer.content).toBe(content)
})

test('a scope can be stated anew as a whole', () => {
  const next = { ...emptyContent('New', { kind: 'team' }), images: [picture('a.png')] }
  expect(applySteps(content, steps(replace(next)))).toMatchObject({ ok: true, content: next })
})

// JSON.parse makes __proto__ an own key, which an object literal would not, so the patch loop
// really meets it. The picture sent twice fails on its second addition, when the first already
// holds the name.
test.each([
  ['a picture of a taken name', { type: 'image.add', image: picture('LOGO.png') }, 'command.taken'],
  ['a picture of another type', { type: 'image.add', image: picture('a.webp') }, 'shell.imageBadEntry'],
  [
    'a picture with a broken size',
    { type: 'image.add', image: picture('a.png', { size: 0.5 }) },
    'shell.imageBadEntry',
  ],
  ['no picture', { type: 'image.add' }, 'shell.imageBadName'],
  ['a picture that is not there', { type: 'image.remove', name: 'Logo.png' }, 'command.gone'],
  ['a key that is no description', describe({ kind: 'topic', name: 'x' }), 'command.notAField'],
  ['an inherited key', describe(JSON.parse('{"__proto__":{"kind":"topic"}}')), 'command.notAField'],
  ['an unknown kind', describe({ kind: 'constructor' }), 'command.notAField'],
  ['an empty unit type', describe({ unitTypeId: '' }), 'command.notAField'],
  ['no patch', describe(undefined), 'command.notAField'],
  ['a content without pictures', replace({ model: content.model }), 'command.notAField'],
  ['a content without a model', replace({ images: [] }), 'command.notAField'],
  ['a content with broken lists', replace({ images: [], model: { elements: [null] } }), 'command.notAField'],
  ['a content with nameless records', replace({ images: [], model: { roles: ['x'] } }), 'command.notAField'],
  ['a content with a name of its own', replace({ ...content, name: 'x' }), 'command.notAField'],
  [
    'a content with a picture twice',
    replace({ ...content, images: [content.images[0], content.images[0]] }),
    'command.taken',
  ],
  ['an unknown step', { type: 'constructor' }, 'command.unreadable'],
  ['no step at all', null, 'command.unreadable'],
])('%s is refused, and nothing of its list lands', (_, command, refused) => {
  const before = structuredClone(content)
  // The first step is valid by itself, so the refusal at s1 also shows that the client Ant is
  // dropped with it.
  expect(applySteps(content, steps(describe({ client: 'Ant' }), command))).toEqual({
    ok: false,
    refused,
    stepId: 's1',
  })
  expect(content).toEqual(before)
})

test('a scope read only in part takes nothing but a whole earlier state', () => {
  const putBack = steps(replace(content, { putBack: { subject: 'Yesterday' } }))
  expect(partlyReadRefusal({}, putBack)).toBeUndefined()
  // A truthy later is checked first and refuses even a put-back.
  expect(partlyReadRefusal({ later: 99 }, putBack)).toBe('shell.laterNotReplaced')
  // Only the first step counts: a put-back in second place does not help, nor does a replace
  // without putBack.
  for (const others of [[], steps(null), steps(replace(content)), steps(describe({}), ...putBack)]) {
    expect(partlyReadRefusal({}, others)).toBe('shell.unreadableNotSaved')
  }
})
