import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

interface LowSpecMode {
  /** Popups appear without animation, and the colours behind an app's sample without a blur. */
  isHideHighPerformanceAnimation: boolean
  /** Posters in place of videos that play by themselves. */
  isHideVideoPosterAndSwitchAnimation: boolean
  setIsHideHighPerformanceAnimation: (isHidden: boolean) => void
  setIsHideVideoPosterAndSwitchAnimation: (isHidden: boolean) => void
}

/** For weak phones. No screen sets it: support does, in the stored value. */
export const useLowSpecModeStore = create<LowSpecMode>()(
  persist(
    set => ({
      isHideHighPerformanceAnimation: false,
      isHideVideoPosterAndSwitchAnimation: false,
      setIsHideHighPerformanceAnimation: isHideHighPerformanceAnimation =>
        set({ isHideHighPerformanceAnimation }),
      setIsHideVideoPosterAndSwitchAnimation: isHideVideoPosterAndSwitchAnimation =>
        set({ isHideVideoPosterAndSwitchAnimation }),
    }),
    { name: 'lowSpecMode' },
  ),
)

/** Whether stills stand for what would play by itself: on weak phones, and where less motion is wanted. */
export const useStillsOnly = (): boolean =>
  useLowSpecModeStore(state => state.isHideVideoPosterAndSwitchAnimation) || wantsLessMotion()
