import { tagContext } from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import { generateLocation, generateMode } from '#/analytics/context/trackingOrigins'
import { currentLocations } from '#/analytics/context/trackRecorder'

/** Where the user is at a press, for the events of the run that it starts, however long its photo is on its way. */
export type PressPlace = ReturnType<typeof readPressPlace>

export const readPressPlace = () => ({
  origin: generateLocation(),
  mode: generateMode(),
  locations: currentLocations(),
  ...tagContext(),
  /** The latest search; the run may have nothing to do with it. */
  search: searchProps(true),
})
