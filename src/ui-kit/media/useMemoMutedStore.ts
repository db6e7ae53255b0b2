import { create } from 'zustand'

/** The sound choice that players share when they are told to. */
export const useMemoMutedStore = create<{ memoMuted: boolean; setMemoMuted: (isMuted: boolean) => void }>()(
  set => ({
    memoMuted: false,
    setMemoMuted: memoMuted => set({ memoMuted }),
  }),
)
