/** The page's own face and accent where it names them, else the same as in its usual look. */
export const LOOK = `
:host {
  all: initial;
  --ink: light-dark(#1a2732, #f0eae2);
  --ink-2: light-dark(#404d59, #c8c2b9);
  --ink-3: light-dark(#57636d, #a8a29a);
  --ground: light-dark(#f6f3ef, #0c151d);
  --surface: light-dark(#fdfcfa, #111c26);
  --surface-2: light-dark(#ebe6df, #1c2a36);
  --surface-raised: light-dark(#ffffff, #1a2834);
  --line: light-dark(#ddd6cc, #293845);
  --line-strong: light-dark(#768089, #6d7b87);
  --hover: light-dark(rgb(24 35 46 / 0.07), rgb(240 235 227 / 0.09));
  --scrim: light-dark(rgb(24 35 46 / 0.44), rgb(3 7 11 / 0.66));
  --shadow: light-dark(rgb(24 35 46 / 0.2), rgb(0 0 0 / 0.6));
  --warn: light-dark(#8e5b01, #f8ba6b);
  --bad: light-dark(#97121c, #ee716b);
  --plum: var(--accent, light-dark(#672e63, #d5afd7));
  --on-plum: var(--on-accent, light-dark(#ffffff, #0c151d));
}
@media print {
  :host {
    display: none;
  }
}
* {
  box-sizing: border-box;
  margin: 0;
}
.menu, .box {
  border: 0;
  padding: 0;
  color: var(--ink);
  font: 400 0.9375rem / 1.45 var(--font-ui, 'Source Sans 3', 'Segoe UI', system-ui, sans-serif);
}
button, input {
  color: inherit;
  font: inherit;
}
:focus-visible {
  outline: 2px solid var(--plum);
  outline-offset: 1px;
}

.menu {
  position: fixed;
  inset: 0 0 auto;
  width: 100%;
  max-width: none;
  height: 28px;
  overflow: visible;
  background: var(--ground);
  font-size: 13px;
  line-height: 20px;
}
.menu::backdrop {
  background: none;
}
.menu .cover {
  position: fixed;
  inset: 0;
}
.menu .bar {
  position: relative;
  display: flex;
  height: 100%;
  padding: 0 8px;
  border-bottom: 1px solid var(--line);
  background: var(--ground);
}
.menu .place {
  position: relative;
}
.menu button {
  border: 0;
  background: none;
  text-align: start;
  white-space: nowrap;
}
.menu button:is(:hover, :focus, [aria-expanded='true']) {
  background: var(--hover);
}
.menu button[aria-disabled] {
  background: none;
  color: var(--ink-3);
}
.menu button:focus-visible {
  outline-offset: -2px;
}
.bar > .place > button {
  height: 100%;
  padding: 0 8px;
  color: var(--ink-2);
}
.list {
  position: absolute;
  top: 100%;
  inset-inline-start: 0;
  min-width: 14rem;
  padding: 4px 0;
  border: 1px solid var(--line-strong);
  border-radius: 3px;
  background: var(--surface-raised);
  box-shadow: 0 6px 20px var(--shadow);
}
.list .list {
  top: -5px;
  inset-inline-start: 100%;
}
.list button {
  display: flex;
  gap: 8px;
  width: 100%;
  padding: 5px 12px 5px 8px;
}
.list .mark {
  width: 14px;
  flex: none;
  color: var(--plum);
}
.list kbd {
  margin-inline-start: auto;
  padding-inline-start: 24px;
  color: var(--ink-3);
  font: inherit;
}
.list hr {
  margin: 4px 0;
  border: 0;
  border-top: 1px solid var(--line);
}

.box {
  flex-direction: column;
  gap: 16px;
  width: calc(100vw - 32px);
  max-width: 30rem;
  max-height: calc(100vh - 64px);
  margin: auto;
  padding: 16px;
  border: 1px solid var(--line-strong);
  border-radius: 6px;
  background: var(--surface-raised);
  box-shadow: 0 16px 48px var(--shadow);
}
.box[open] {
  display: flex;
}
.box.wide {
  max-width: 37.5rem;
}
.box::backdrop {
  background: var(--scrim);
}
.box[data-type='warning'] {
  border-inline-start: 3px solid var(--warn);
}
.box[data-type='error'] {
  border-inline-start: 3px solid var(--bad);
}
.box h2 {
  font-size: 1.25rem;
  font-weight: 600;
  line-height: 1.25;
  overflow-wrap: anywhere;
}
.box .said {
  display: grid;
  gap: 12px;
  overflow: auto;
  color: var(--ink-2);
  overflow-wrap: anywhere;
  white-space: pre-wrap;
}
.box .said strong {
  color: var(--ink);
  font-weight: 500;
}
.box .tick {
  display: flex;
  gap: 8px;
  align-items: center;
}
.box .tick input {
  accent-color: var(--plum);
}
.box footer {
  display: flex;
  flex-wrap: wrap;
  gap: 8px;
  justify-content: flex-end;
}
.box footer > .aside {
  margin-inline-end: auto;
}
.box button {
  min-height: 1.875rem;
  padding: 0 8px;
  border: 1px solid transparent;
  border-radius: 3px;
  background: none;
  color: var(--ink-2);
  font-weight: 500;
}
.box button:hover {
  background: var(--hover);
  color: var(--ink);
}
.box button.edged {
  padding: 0 12px;
  border-color: var(--line-strong);
  background: var(--surface);
  color: var(--ink);
}
.box button.primary {
  padding: 0 12px;
  border-color: var(--plum);
  background: var(--plum);
  color: var(--on-plum);
}
.box button.primary:hover {
  background: color-mix(in srgb, var(--plum), var(--ink) 12%);
}

.field {
  display: grid;
  gap: 4px;
  color: var(--ink-2);
  font-size: 0.8125rem;
  font-weight: 500;
}
.field input {
  width: 100%;
  height: 1.875rem;
  padding: 0 8px;
  border: 1px solid var(--line-strong);
  border-radius: 3px;
  background: var(--surface-raised);
  color: var(--ink);
  font-size: 0.9375rem;
  font-weight: 400;
}
.field input:focus-visible {
  border-color: var(--plum);
  outline-offset: -1px;
}
.making {
  display: flex;
  gap: 8px;
  align-items: end;
}
.making form {
  flex: 1;
}
[hidden] {
  display: none !important;
}
.places {
  height: 16rem;
  overflow: auto;
  border: 1px solid var(--line);
  padding: 0;
  list-style: none;
}
.places button {
  width: 100%;
  border-radius: 0;
  color: var(--ink);
  font-weight: 400;
  text-align: start;
}
.places button:focus-visible {
  outline-offset: -2px;
}
.places .file {
  color: var(--ink-3);
}
.places .none {
  padding: 4px 8px;
  color: var(--ink-3);
}
.note {
  color: var(--bad);
}
`
