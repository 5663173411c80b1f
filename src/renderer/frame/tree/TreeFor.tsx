/*
 * Joins the scope tree to the running shell. It takes the tree, models, folds and order from
 * `useParts`, works out what each scope holds and, on pages that count records, a tally, and
 * passes it all to `ScopeTreePanel`. Moves and most acts are wrapped so that `onDone` runs before
 * them.
 */
import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { holdingsOf } from '#renderer/records/scopeTree/holdings.ts'
import { newViewChoices } from '#renderer/records/scopeTree/newViewChoices.ts'
import type { TreeTally } from '#renderer/records/scopeTree/treeRows.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { ORGANISATION_PLACES } from '#renderer/shell/places/placeTables.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { plural } from '#shared/words/translate.ts'

import { placeFact } from './placeFact.ts'
import { placeFrom } from './placeFrom.ts'
import { ScopeTreePanel } from './ScopeTreePanel.tsx'
import { TALLY_WORDS, tallyKindOf } from './tallyKinds.ts'
import { tallyOf } from './tallyOf.ts'

interface TreeForProps {
  readonly at: string
  readonly page: string | undefined
  /** Called before every move. */
  readonly onDone?: () => void
  readonly findFirst?: boolean
}

/** The scope tree for the place where the person is. */
export function TreeFor({ at, page, onDone, findFirst = false }: TreeForProps) {
  const { t } = useStrings()
  const parts = useParts()
  const { drawingOrigin } = useShell()
  const { frame, moves, order, organisation } = parts
  const { tree, open } = organisation
  const { models } = parts.tree
  // Besides saving work this keeps `holdings` the same object between renders, on which the memo
  // in `useTally` relies.
  const holdings = useMemo(() => holdingsOf(tree, models), [tree, models])
  const tally = useTally(page, holdings)

  // Despite its name, the act runs after `onDone`, not before it. An act that is not given stays
  // undefined, so the panel can still tell that it is not on offer. The comma in `<Given,>` keeps
  // the parser from reading it as a JSX tag.
  const afterwards = <Given,>(act: ((given: Given) => void) | undefined) =>
    act &&
    ((given: Given) => {
      onDone?.()
      act(given)
    })
  const go: typeof moves.go = (place) => {
    onDone?.()
    moves.go(place)
  }
  // Renamed because `open` already stands for the organisation's own act above.
  const { open: isOpen, screen } = frame.get()
  const onLandscape = afterwards(organisation.addBoard)
  // On a counting page a scope opens on that same page only if it holds records itself. On the
  // roadmap, a scope with 0 plans of its own and 2 in its branch goes to its home page.
  return (
    <ScopeTreePanel
      tree={tree}
      at={at}
      page={page}
      order={order.order}
      onOrderChange={order.chooseOrder}
      folds={parts.folds}
      holdings={holdings}
      onHome={(scope) => go({ scope, page: tally && tally.own(scope) > 0 ? tally.kind : 'home' })}
      places={ORGANISATION_PLACES}
      go={(place) => go(placeFrom(isOpen !== undefined, at, place))}
      writable={(path) => parts.writable(path)}
      typeLink={screen?.kind === 'home' ? screen.typeLink : undefined}
      placeFact={(place) => placeFact(place, parts.tree.index, t)}
      today={parts.todayDay}
      findFirst={findFirst}
      tally={tally}
      onNewScopeUnder={afterwards(organisation.addUnder)}
      newViewItems={(path) =>
        newViewChoices(
          t,
          onLandscape && (() => onLandscape(path)),
          open &&
            ((kind) => {
              // Called by hand because `open` takes two arguments and `afterwards` wraps acts with
              // one.
              onDone?.()
              open(path, { page: 'make', kind })
            }),
          { canDraw: drawingOrigin?.() !== undefined },
        )
      }
      onSettings={({ path }) => go({ scope: path, page: 'settings' })}
      onMove={({ path }) => go({ scope: path, page: 'settings', field: 'filedUnder' })}
      onDelete={afterwards(organisation.askDelete)}
    />
  )
}

/**
 * Gives undefined on a page that counts nothing, and the panel then falls back on the holdings.
 */
function useTally(page: string | undefined, holdings: ReturnType<typeof holdingsOf>): TreeTally | undefined {
  const { t } = useStrings()
  const { organisation, tree } = useParts()
  const kind = tallyKindOf(page)
  const root = organisation.tree
  return useMemo(() => {
    if (!kind) return undefined
    const { head, withLabel, one, other } = TALLY_WORDS[kind]
    // Spreads in `own` and `within`, which the panel uses for the numbers and for the second tab.
    return {
      kind,
      ...tallyOf(kind, root, tree, holdings),
      head: t(head),
      withLabel: t(withLabel),
      words: (count) => plural(t, { one, other }, count),
    }
  }, [kind, root, tree, holdings, t])
}
