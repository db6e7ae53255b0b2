import type { AppCardData } from '#/domain/apps/model/appCards'
import { ShortRunForm } from '#/domain/runs/session/ShortRunForm'
import { AppSessionProvider } from '#/domain/runs/session/useAppSession'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

interface RunPanelFormProps {
  app: AppCardData
  className?: string
}

/** An app's form in short. What is entered here stands on the app's page, too, where a run leads. */
export const RunPanelForm = ({ app, className }: RunPanelFormProps) => (
  <AppSessionProvider init={{ app, isWhole: true }}>
    <ShortRunForm
      className={className}
      buttonClass={`${TrackClickClass.EASY_TRY_GENERATE} ${TrackClickClass.PLAY_BUTTON}`}
      onRun={app =>
        openStack(PopupId.AppDetailPage, { pubId: app.resource.shortId || app.id, preloadData: app })
      }
    />
  </AppSessionProvider>
)
