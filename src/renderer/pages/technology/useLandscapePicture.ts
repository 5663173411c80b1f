import { type RefObject, useCallback } from 'react'

import { captureSheet } from '#renderer/kit/pictures/captureSheet.ts'
import { nextPaint } from '#renderer/kit/pictures/nextPaint.ts'
import { usePictureFiles } from '#renderer/records/pictures/pictureFiles.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'
import { useLentPage } from '#renderer/records/views/useLentPage.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { cardAt } from './cards.ts'
import type { LandscapeParts } from './landscapeParts.ts'

const EXPORT_PIXELS = 16_000_000

/** Pictures what stands in the body of the page, also what is scrolled out of view, and lends that to agents. */
export function useLandscapePicture(
  body: RefObject<HTMLElement | null>,
  { onHandle, showing, view }: LandscapeParts,
) {
  const capture = useCallback<PageHandle['capture']>(
    async ({ maxPixels }) => {
      const page = body.current
      if (!page) throw new Error('TechnologyLandscapePage: the page is not on screen')
      return captureSheet(page, {
        maxPixels,
        background: getComputedStyle(page).backgroundColor,
        async prepare() {
          const matrix = page.querySelector('.kit-matrix__scroll')
          const at = { left: matrix?.scrollLeft ?? 0, top: matrix?.scrollTop ?? 0 }
          // Of a long list only the rows in sight are laid out.
          page.dataset['pictured'] = ''
          await nextPaint()
          return () => {
            delete page.dataset['pictured']
            matrix?.scrollTo({ ...at, behavior: 'instant' })
          }
        },
      })
    },
    [body],
  )

  const { lens, selected = '' } = showing
  const { kind, id: picked } = cardAt(selected)
  const selectedId = kind === 'group' || selected === '' ? undefined : picked
  useLentPage(onHandle, { diagramId: view.id, selectedId, colourBy: lens, capture })

  const { diagnostics } = useShell()
  const { savePicture } = usePictureFiles()
  return async (name: string): Promise<void> => {
    const picture = await capture({ maxPixels: EXPORT_PIXELS }).catch((cause: unknown) => {
      diagnostics.report({
        level: 'error',
        where: 'landscapeExport',
        message: 'landscape.exportFailed',
        cause,
      })
      throw cause
    })
    await savePicture(`${name}.png`, picture.png, 'landscapeExport')
  }
}
