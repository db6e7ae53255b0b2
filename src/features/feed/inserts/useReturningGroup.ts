import { useStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore, type OldUserOptGroup } from '#/analytics/experiments/commercialStore'
import { DateTime } from '#/foundation/util/DateTime'

const isToday = (time: number): boolean => new Date(time).toDateString() === new Date().toDateString()

/** In which group of the test with recommendations somebody is who comes back. Nobody is on their first day. */
export function useReturningGroup(): OldUserOptGroup | undefined {
  const createDate = useUserStore(state => state.userState.createDate)
  const group = useStore(commercialStore, ({ init, oldUserOptType }) =>
    init.initOldUserOpt ? oldUserOptType : undefined,
  )
  return createDate && !isToday(new DateTime(createDate).valueOf()) ? group : undefined
}
