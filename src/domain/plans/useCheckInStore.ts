import { create } from 'zustand'

interface CheckInStore {
  /** The balance may be shown: today's check-in has had its answer, and its popup has been closed. */
  isSettled: boolean
  /** Credits of today that the user has not been told of. The balance leaves them out until they fly in. */
  unannounced: number
  /** Credits that have just flown into the balance, until it has counted them. */
  collected: number
}

/** What the headers show of the day's check-in. They stand on the first screen, so there is nothing else in here. */
export const useCheckInStore = create<CheckInStore>()(() => ({
  isSettled: false,
  unannounced: 0,
  collected: 0,
}))
