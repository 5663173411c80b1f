import {
  ConwayIcon,
  DeploymentIcon,
  LandscapeIcon,
  MapIcon,
  OrgChartIcon,
  SheetIcon,
} from '#renderer/kit/icons/BoardIcons.tsx'
import { Dot, icon, ROUNDED } from '#renderer/kit/icons/icon.tsx'
import type { DiagramKind } from '#renderer/model/kinds/diagram.ts'
import { diagramKind } from '#shared/places/pages.ts'

const ContainerIcon = icon(
  18,
  <>
    <rect x="3" y="3.5" width="18" height="17" rx="2.5" />
    <path d="M6.5 7.5h5" />
    <rect x="6.5" y="11.5" width="4.5" height="5" rx="1" />
    <rect x="13" y="11.5" width="4.5" height="5" rx="1" />
  </>,
  ROUNDED,
)

const DrawingIcon = icon(
  18,
  <>
    <rect x="3" y="5" width="18" height="14" rx="2" />
    <path d="M4 17l5-6 4 4 3-3 4.5 5" />
    <Dot at={[16, 9]} r={1.3} />
  </>,
  ROUNDED,
)

const ICONS = {
  layer7: LandscapeIcon,
  container: ContainerIcon,
  sheet: SheetIcon,
  map: MapIcon,
  technology: DeploymentIcon,
  drawing: DrawingIcon,
  chart: OrgChartIcon,
  conway: ConwayIcon,
} as const satisfies Readonly<Record<DiagramKind, unknown>>

export function BoardKindIcon({ kind }: { kind: DiagramKind }) {
  const Icon = ICONS[diagramKind(kind)]
  return <Icon size={18} />
}
