import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import type { StudioTool } from '#/domain/runs/model/studioTools'
import { layOver } from '#/foundation/state/layOver'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

type UsedTools = { [tool: string]: boolean | undefined }

/** Tools whose way to the photos has been opened once, by whoever uses this device. They need no introduction any more. */
const useUsedToolsStore = create<UsedTools>()(
  persist(() => ({}), { name: STORAGE_KEYS.HAS_USED_STUDIO, merge: layOver }),
)

export const isToolUsed = (tool: string): boolean => useUsedToolsStore.getState()[tool] === true

export function markToolUsed(tool: StudioTool): void {
  useUsedToolsStore.setState({ [tool]: true })
}
