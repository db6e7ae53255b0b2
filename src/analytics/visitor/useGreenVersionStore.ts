/*
 * Holds one persisted switch, which is on until a stored or newly set value says otherwise.
 */
import { create } from 'zustand'
import { persist } from 'zustand/middleware'

type GreenVersionStore = { isGreenVersion: boolean; setIsGreenVersion: (isGreenVersion: boolean) => void }

/** The restricted selection of content outside phones. */
export const useGreenVersionStore = create<GreenVersionStore>()(
  persist(set => ({ isGreenVersion: true, setIsGreenVersion: isGreenVersion => set({ isGreenVersion }) }), {
    name: 'greenVersion',
    // The setter is a function, which JSON can't hold.
    partialize: ({ isGreenVersion }) => ({ isGreenVersion }),
  }),
)
