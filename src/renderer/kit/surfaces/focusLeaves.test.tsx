import { expect, test } from 'vitest'

import { SURFACE_OWNER, focusLeaves } from './focusLeaves.ts'

test.each([
  { to: 'a control inside', id: 'opener', leaves: false },
  { to: 'the surface that it opened', id: 'row', leaves: false },
  { to: 'a surface opened from that surface', id: 'inner', leaves: false },
  { to: 'the page outside', id: 'outside', leaves: true },
  { to: 'nothing', id: 'nothing', leaves: true },
])('focus that goes to $to leaves the editor: $leaves', ({ id, leaves }) => {
  document.body.innerHTML = `
    <div id="editor"><button id="opener"></button></div>
    <div ${SURFACE_OWNER}="opener"><button id="row"></button></div>
    <div ${SURFACE_OWNER}="row"><button id="inner"></button></div>
    <button id="outside"></button>`
  const currentTarget = document.getElementById('editor')!
  expect(focusLeaves({ currentTarget, relatedTarget: document.getElementById(id) })).toBe(leaves)
  document.body.innerHTML = ''
})
