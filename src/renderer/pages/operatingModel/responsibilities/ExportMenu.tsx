/*
 * Saves the responsibility matrix as a CSV file, either as it is shown or whole. Both ways end in
 * save, which hands the text to the documents of the shell and tells the person how it went.
 */
import { handOver } from '#renderer/host/handOver.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { tellFailure } from '#renderer/shell/workingFiles/tellFailure.ts'

import { exportName, raciCsv } from '../matrix/raciCsv.ts'
import { raciGrid } from '../matrix/raciMatrix.ts'
import { useOperating } from '../operatingParts.ts'
import type { ShownMatrix } from './shownMatrix.ts'

/** Hands the person the matrix as a table. */
export function ExportMenu({ shown }: { readonly shown: ShownMatrix }) {
  const { t } = useStrings()
  const { documents } = useShell()
  const { s, toasts } = useParts().services
  const { matrixView: view, model } = useOperating()
  const { notify } = toasts

  // The promise is dropped on purpose with void, as both outcomes are dealt with in the two
  // callbacks. What saved receives is spread after name, so a name in it would take the place of
  // the one proposed.
  function save(name: string, text: string) {
    void handOver(() => documents.save({ name, mediaType: 'text/csv', text }), {
      saved: (as) => notify(t('operating.exported', { name, ...as }), 'success'),
      failed: (cause) => tellFailure(cause, 'shell.saveFileFailed', { notify, s }),
    })
  }
  // Builds a fresh grid instead of using the shown one, so a chosen unit or group plays no part.
  // The current view still goes in. Every role is passed as added, because a grid may otherwise
  // have fewer columns than the model has roles.
  function saveWhole() {
    const look = { whole: true }
    const added = model.roles.map(({ id }) => id)
    save(exportName(look, undefined), raciCsv(raciGrid(model, { look, view, added }), model.roles, t))
  }
  return (
    <MenuButton
      label={t('operating.export')}
      items={[
        {
          label: t('operating.exportView'),
          // Uses the grid that is already on the screen, so the file and the view agree. Without a
          // unit the name is made from the look alone.
          onSelect: () => save(exportName(shown.look, shown.unit?.name), raciCsv(shown.grid, model.roles, t)),
        },
        { label: t('operating.exportWhole'), onSelect: saveWhole },
      ]}
    />
  )
}
