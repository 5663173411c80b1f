import { createElement } from 'react'

import type { FrameScreens } from './frame/frameScreens.ts'
import { lazyPart } from './kit/lazy/lazyPart.tsx'
import { PartNotLoaded } from './kit/lazy/PartNotLoaded.tsx'
import { Arriving, ArrivingPage } from './kit/pages/Arriving.tsx'
import { PageNotLoaded, ViewNotLoaded } from './kit/pages/NotLoaded.tsx'
import type { ConwayPageInputs } from './pages/conway/conwayParts.ts'
import type { MarkdownEditorProps } from './pages/documents/editor/MarkdownEditor.tsx'
import type { DocumentationPageProps } from './pages/documents/elementPage/DocumentationPage.tsx'
import type { FlowPlainPartProps } from './pages/documents/flow/FlowPlainPart.tsx'
import type { MarkdownFlowBarProps, MarkdownFlowProps } from './pages/documents/flow/MarkdownFlow.tsx'
import type { MarkdownFlowBesideProps } from './pages/documents/flow/MarkdownFlowBeside.tsx'
import type { MarkdownViewProps } from './pages/documents/viewer/MarkdownView.tsx'
import type { DrawingGiven } from './pages/drawings/drawingGiven.ts'
import type { MapPageInputs } from './pages/functions/map/mapParts.ts'
import type { SheetPageInputs } from './pages/functions/sheet/sheetPageInputs.ts'
import type { AssignmentInspectorProps } from './pages/organisation/assignments/AssignmentInspector.tsx'
import type { ChartPageInputs } from './pages/organisation/chart/chartPageInputs.ts'
import type { ChartSummaryProps } from './pages/organisation/chart/summary/ChartSummary.tsx'
import type { UnitSectionProps } from './pages/organisation/units/UnitSection.tsx'
import type { PlanPageProps } from './pages/plans/PlanPage.tsx'
import type { ReplaceDialogProps } from './pages/plans/replacement/ReplaceDialog.tsx'
import type { RoadmapPageProps } from './pages/plans/roadmap/RoadmapPage.tsx'
import type { LandscapeInputs } from './pages/technology/landscapeParts.ts'
import type { EvaluationGridProps } from './records/buildingBlocks/EvaluationGrid.tsx'
import type { RequirementsGridProps } from './records/buildingBlocks/RequirementsGrid.tsx'
import type { CitationsSectionProps } from './records/citations/CitationsSection.tsx'
import type { CommentThreadProps } from './records/comments/CommentThread.tsx'
import type { ViewScripts } from './records/views/preloadViews.ts'
import type { UnitDeletionPartsProps } from './workspace/ownership/unitDeletionSlot.tsx'
import type { ProjectWorkspaceProps } from './workspace/ProjectWorkspace.tsx'

/*
 * The parts of the screen whose scripts are fetched when they are first wanted. Each row names the type of its
 * part's inputs.
 */

/** What stands in the place of a page until its script is there. */
const OF_PAGE = {
  fallback: () => createElement(ArrivingPage),
  failed: (_: object, onRetry: () => void) => createElement(PageNotLoaded, { onRetry }),
}

/** The same for a view, which stands among the tabs of its scope. */
const OF_VIEW = {
  fallback: Arriving,
  failed: (_: object, onRetry: () => void) => createElement(ViewNotLoaded, { onRetry }),
}

export const ChartPage = lazyPart<ChartPageInputs>(
  async () => (await import('./pages/organisation/chart/ChartPage.tsx')).ChartPage,
  OF_VIEW,
)

export const ChartSummary = lazyPart<ChartSummaryProps>(
  async () => (await import('./pages/organisation/chart/summary/ChartSummary.tsx')).ChartSummary,
)

export const AssignmentInspector = lazyPart<AssignmentInspectorProps>(
  async () => (await import('./pages/organisation/assignments/AssignmentInspector.tsx')).AssignmentInspector,
)

export const BlocksPage = lazyPart<object>(
  async () => (await import('./pages/blocks/BlocksPage.tsx')).BlocksPage,
  OF_PAGE,
)

export const ChecksPage = lazyPart(async () => (await import('./pages/checks/ChecksPage.tsx')).ChecksPage, {
  warm: true,
  ...OF_PAGE,
})

export const CitationsSection = lazyPart<CitationsSectionProps>(
  async () => (await import('./records/citations/CitationsSection.tsx')).CitationsSection,
)

export const CommentThread = lazyPart<CommentThreadProps>(
  async () => (await import('./records/comments/CommentThread.tsx')).CommentThread,
  { failed: (_, onRetry) => createElement(PartNotLoaded, { message: 'comments.notLoaded', onRetry }) },
)

export const ConwayPage = lazyPart<ConwayPageInputs>(
  async () => (await import('./pages/conway/ConwayPage.tsx')).ConwayPage,
  OF_VIEW,
)

export const DecisionsPage = lazyPart<object>(
  async () => (await import('./pages/decisions/DecisionsPage.tsx')).DecisionsPage,
  OF_PAGE,
)

export const DocumentationPage = lazyPart<DocumentationPageProps>(
  async () => (await import('./pages/documents/elementPage/DocumentationPage.tsx')).DocumentationPage,
  OF_PAGE,
)

export const DrawingView = lazyPart<DrawingGiven>(
  async () => (await import('./pages/drawings/DrawingView.tsx')).DrawingView,
  OF_VIEW,
)

export const EvaluationGrid = lazyPart<EvaluationGridProps>(
  async () => (await import('./records/buildingBlocks/EvaluationGrid.tsx')).EvaluationGrid,
)

export const FlowPlainPart = lazyPart<FlowPlainPartProps>(
  async () => (await import('./pages/documents/flow/FlowPlainPart.tsx')).FlowPlainPart,
)

/** Warm, since a press on a description is followed by its first words. */
export const MarkdownEditor = lazyPart<MarkdownEditorProps>(
  async () => (await import('./pages/documents/editor/MarkdownEditor.tsx')).MarkdownEditor,
  { warm: true },
)

export const MarkdownFlow = lazyPart<MarkdownFlowProps>(
  async () => (await import('./pages/documents/flow/MarkdownFlow.tsx')).MarkdownFlow,
)

export const MarkdownFlowBar = lazyPart<MarkdownFlowBarProps>(
  async () => (await import('./pages/documents/flow/MarkdownFlow.tsx')).MarkdownFlowBar,
)

export const MarkdownFlowBeside = lazyPart<MarkdownFlowBesideProps>(
  async () => (await import('./pages/documents/flow/MarkdownFlowBeside.tsx')).MarkdownFlowBeside,
)

export const MarkdownView = lazyPart<MarkdownViewProps>(
  async () => (await import('./pages/documents/viewer/MarkdownView.tsx')).MarkdownView,
)

export const PrinciplesPage = lazyPart<object>(
  async () => (await import('./pages/principles/PrinciplesPage.tsx')).PrinciplesPage,
  OF_PAGE,
)

export const ObservationsPage = lazyPart<object>(
  async () => (await import('./pages/observations/ObservationsPage.tsx')).ObservationsPage,
  OF_PAGE,
)

export const OperatingModelPage = lazyPart<object>(
  async () => (await import('./pages/operatingModel/OperatingModelPage.tsx')).OperatingModelPage,
  OF_PAGE,
)

export const PeoplePage = lazyPart(async () => (await import('./pages/people/PeoplePage.tsx')).PeoplePage, {
  ...OF_PAGE,
  warm: true,
})

export const PlanPage = lazyPart<PlanPageProps>(
  async () => (await import('./pages/plans/PlanPage.tsx')).PlanPage,
  OF_PAGE,
)

export const PlatformReportPage = lazyPart<object>(
  async () => (await import('./pages/technology/reports/PlatformReportPage.tsx')).PlatformReportPage,
  OF_PAGE,
)

export const ProjectWorkspace = lazyPart<ProjectWorkspaceProps>(
  async () => {
    const [{ ProjectWorkspace: part }, { startBoardEngines }] = await Promise.all([
      import('./workspace/ProjectWorkspace.tsx'),
      import('./app/start/boardEngines.ts'),
    ])
    startBoardEngines()
    return part
  },
  { warm: true, fallback: Arriving },
)

export const TopicsPage = lazyPart<object>(
  async () => (await import('./pages/topics/TopicsPage.tsx')).TopicsPage,
  OF_PAGE,
)

export const MapPage = lazyPart<MapPageInputs>(
  async () => (await import('./pages/functions/map/MapPage.tsx')).MapPage,
  OF_VIEW,
)

export const SheetPage = lazyPart<SheetPageInputs>(
  async () => (await import('./pages/functions/sheet/SheetPage.tsx')).SheetPage,
  OF_VIEW,
)

export const RegisterPage = lazyPart(
  async () => (await import('./pages/registers/RegisterPage.tsx')).RegisterPage,
  { warm: true, ...OF_PAGE },
)

export const ReplaceDialog = lazyPart<ReplaceDialogProps>(
  async () => (await import('./pages/plans/replacement/ReplaceDialog.tsx')).ReplaceDialog,
)

export const RequirementsGrid = lazyPart<RequirementsGridProps>(
  async () => (await import('./records/buildingBlocks/RequirementsGrid.tsx')).RequirementsGrid,
)

export const RoadmapPage = lazyPart<RoadmapPageProps>(
  async () => (await import('./pages/plans/roadmap/RoadmapPage.tsx')).RoadmapPage,
  OF_PAGE,
)

export const ScopeSettingsPage = lazyPart<object>(
  async () => (await import('./pages/scopeSettings/ScopeSettingsPage.tsx')).ScopeSettingsPage,
  OF_PAGE,
)

export const ServiceReportPage = lazyPart<object>(
  async () => (await import('./pages/technology/reports/ServiceReportPage.tsx')).ServiceReportPage,
  OF_PAGE,
)

export const TechnologyLandscapePage = lazyPart<LandscapeInputs>(
  async () => (await import('./pages/technology/TechnologyLandscapePage.tsx')).TechnologyLandscapePage,
  OF_VIEW,
)

export const UnitDeletionParts = lazyPart<UnitDeletionPartsProps>(
  async () => (await import('./pages/organisation/units/UnitDeletionParts.tsx')).UnitDeletionParts,
)

export const UnitSection = lazyPart<UnitSectionProps>(
  async () => (await import('./pages/organisation/units/UnitSection.tsx')).UnitSection,
)

export const YourWorkPanel = lazyPart(
  async () => (await import('./frame/yourWork/YourWorkPanel.tsx')).YourWorkPanel,
)

/** The screens that stand in the frame, around whatever is shown: each a row, in the order of the alphabet. */
export const frameScreens: FrameScreens = {
  Activity: lazyPart(async () => (await import('./frame/activity/ActivityPanel.tsx')).ActivityPanel),
  History: lazyPart(async () => (await import('./pages/history/HistoryPage.tsx')).HistoryPage, OF_PAGE),
  NewView: lazyPart(async () => (await import('./records/views/NewViewDialog.tsx')).NewViewDialog),
  Preferences: lazyPart(
    async () => (await import('./frame/preferences/PreferencesPage.tsx')).PreferencesPage,
    OF_PAGE,
  ),
  FindingBands: lazyPart(
    async () => (await import('./records/findings/FindingBandStack.tsx')).FindingBandStack,
  ),
  ConnectAgent: lazyPart(
    async () => (await import('./pages/agentConnection/ConnectAgentDialog.tsx')).ConnectAgentDialog,
  ),
  Shortcuts: lazyPart(async () => (await import('./app/screens/Shortcuts.tsx')).Shortcuts),
  Snapshot: lazyPart(async () => (await import('./pages/history/TakeSnapshot.tsx')).TakeSnapshot),
  YourWork: YourWorkPanel,
}

/** What draws the views that are no boards, by their kind, and the page of observations: a row for each. */
export const viewPages: ViewScripts = new Map<string, { preload(): Promise<void> }>([
  ['chart', ChartPage],
  ['conway', ConwayPage],
  ['drawing', DrawingView],
  ['map', MapPage],
  ['observations', ObservationsPage],
  ['sheet', SheetPage],
  ['technology', TechnologyLandscapePage],
])
