export const LINE_STYLE_OPTIONS = [
  { value: '', key: 'option.solidDefault' },
  { value: 'dashed', key: 'option.dashed' },
  { value: 'dotted', key: 'option.dotted' },
] as const

export const ARROWHEAD_OPTIONS = [
  { value: '', key: 'option.arrowFollow' },
  { value: 'arrow', key: 'option.arrow' },
  { value: 'none', key: 'option.arrowNone' },
] as const

export const ROUTING_OPTIONS = [
  { value: '', key: 'option.routeSmooth' },
  { value: 'orthogonal', key: 'option.routeOrthogonal' },
  { value: 'straight', key: 'option.routeStraight' },
  { value: 'curved', key: 'option.routeCurved' },
] as const

export const ATTACH_SIDE_OPTIONS = [
  { value: '', key: 'option.sideAutomatic' },
  { value: 'top', key: 'option.sideTop' },
  { value: 'right', key: 'option.sideRight' },
  { value: 'bottom', key: 'option.sideBottom' },
  { value: 'left', key: 'option.sideLeft' },
] as const
