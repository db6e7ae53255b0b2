/*
 * Shows the full-area states: errors, emptiness, failed loading, waiting and a missing page. The
 * error samples come from the ErrorViewType values, and the rest are written out one by one.
 */
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { Sample } from './Sample'

/**
 * These types are drawn on the night background and come first.
 */
const NIGHT_TYPES = [ErrorViewType.Task_Orvo_Error, ErrorViewType.Task_NSFW_Error]

export function StateSection() {
  // The filter leaves out what the night group has already drawn, so no type is shown twice. A
  // type added to ErrorViewType turns up in the ordinary group unless it is also listed in
  // NIGHT_TYPES.
  return (
    <>
      {NIGHT_TYPES.map(type => (
        <Sample key={type} name={`ErrorView ${type}`} layout="frame" isNight>
          <ErrorView type={type} />
        </Sample>
      ))}
      {Object.values(ErrorViewType)
        .filter(type => !NIGHT_TYPES.includes(type))
        .map(type => (
          <Sample key={type} name={`ErrorView ${type}`} layout="frame">
            <ErrorView type={type} />
          </Sample>
        ))}
      <Sample name="EmptyState" layout="frame">
        <EmptyState
          type="Search"
          contain="Nothing found"
          detail="Try another word."
          buttonText="Start over"
        />
      </Sample>
      <Sample name="LoadFailure" layout="frame">
        <LoadFailure onRetry={() => {}} />
      </Sample>
      <Sample name="SuspenseFallback" layout="frame">
        <SuspenseFallback />
      </Sample>
      <Sample name="NotFoundPage" layout="frame">
        <NotFoundPage />
      </Sample>
    </>
  )
}
