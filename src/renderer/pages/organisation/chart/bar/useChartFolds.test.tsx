import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'

import { orgChart } from '#renderer/model/organisation/chartReading.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { useChartFolds } from './useChartFolds.ts'

const units = { sales: {}, north: { parentId: 'sales' }, desk: { parentId: 'north' } }
const chart = orgChart(organisationOf({ unitTypes: { team: {} }, units }), '2030-01-01')

test('one press opens a unit in the outline, and on the chart with what hides it there', () => {
  const { result } = renderHook(() => useChartFolds(chart, '', 'chart'))
  act(() => result.current.setLevel(1))
  act(() => result.current.toggle('chart', 'north'))
  act(() => result.current.toggle('outline', 'north'))
  act(() => {
    result.current.toggle('outline', 'north')
    result.current.show('north', 'chart')
    result.current.show('north')
  })
  expect([...result.current.outline, ...result.current.chart]).toEqual([])
})
