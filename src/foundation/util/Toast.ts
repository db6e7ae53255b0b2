import type { ReactNode } from 'react'
import { create } from 'zustand'
import { platform } from '#/foundation/platform/platform'

const MOBILE_DURATION_MS = 4000
const DESKTOP_DURATION_MS = 2000
const PART_TOAST_DURATION_MS = 2000

export type ToastKind = 'success' | 'error' | 'warning' | 'info'
export type ToastNotice = {
  id: string
  kind: ToastKind | 'neutral'
  content: ReactNode
  closable: boolean
  light: boolean
}
export type ToastHandle = { id: string; close(): void }

type ToastOptions = Partial<Omit<ToastNotice, 'content'>> & { durationMs?: number; onClose?: () => void }

/** The notices on the screen, oldest first. Drawn by the kit's `ToastHost`. */
export const useToastStore = create<{ notices: ToastNotice[] }>(() => ({ notices: [] }))

declare global {
  interface Window {
    /** The one phone toast on the screen; the next one closes it. */
    toastInstance?: ToastHandle
  }
}

let count = 0
const closers = new Map<string, () => void>()
/** What was said before anything could draw it. Its time begins once somebody can read it. */
let unread: (() => void)[] | undefined = []

export function startNotices(): void {
  for (const begin of unread ?? []) begin()
  unread = undefined
}

function show(content: ReactNode, options: ToastOptions): ToastHandle {
  const { durationMs = 0, onClose, ...looks } = options
  const notice: ToastNotice = {
    id: `toast-${count++}`,
    kind: 'neutral',
    closable: false,
    light: false,
    content,
    ...looks,
  }
  closers.get(notice.id)?.()
  let timer: ReturnType<typeof setTimeout> | undefined
  const begin = () => {
    if (durationMs > 0) timer = setTimeout(() => close(), durationMs)
  }
  // The same words one below the other say nothing new.
  const isSame = ({ kind, content: words }: ToastNotice) => kind === notice.kind && words === content
  const twin = useToastStore.getState().notices.find(isSame)
  if (twin) closers.get(twin.id)?.()
  const close = () => {
    if (closers.get(notice.id) !== close) return
    closers.delete(notice.id)
    clearTimeout(timer)
    useToastStore.setState(({ notices }) => ({ notices: notices.filter(shown => shown !== notice) }))
    onClose?.()
  }
  closers.set(notice.id, close)
  useToastStore.setState(({ notices }) => ({ notices: [...notices, notice] }))
  if (unread) unread.push(begin)
  else begin()
  return { id: notice.id, close }
}

function showOnPhone(content: ReactNode, options: ToastOptions): ToastHandle {
  window.toastInstance?.close()
  window.toastInstance = show(content, options)
  return window.toastInstance
}

const ofKind =
  (kind: ToastKind) =>
  (
    content: ReactNode,
    durationMs?: number,
    onClose?: () => void,
    closable?: boolean,
    light?: boolean,
  ): ToastHandle =>
    Toast.toast(kind, content, durationMs, closable, onClose, light)

/** Short notices. On phones a new text replaces the one before; elsewhere notices stack. */
export const Toast = {
  success: ofKind('success'),
  error: ofKind('error'),
  warning: ofKind('warning'),
  info: ofKind('info'),
  /** A duration of 0 keeps the notice until it is closed. */
  toast(
    kind: ToastKind,
    content: ReactNode,
    durationMs = platform.isMobile ? MOBILE_DURATION_MS : DESKTOP_DURATION_MS,
    closable = false,
    onClose?: () => void,
    light = false,
  ): ToastHandle {
    const options: ToastOptions = { kind, durationMs, closable, onClose, light }
    // Said again, it stays for longer.
    const id = typeof content === 'string' ? `${kind}-${content}` : undefined
    if (!platform.isMobile) return show(content, id ? { ...options, id } : options)
    if (typeof content === 'string') return showOnPhone(content, options)
    return show(content, { ...options, id: '1' })
  },
  /** A plain box around any view. */
  custom(content: ReactNode): ToastHandle {
    return show(content, { durationMs: DESKTOP_DURATION_MS })
  },
  /** Closes a notice, as its own button does. */
  close(id: string): void {
    closers.get(id)?.()
  },
}

/** A small notice of neutral looks, in the same place as the phone's toasts. */
export const PartToast = {
  toast(content: ReactNode, durationMs = PART_TOAST_DURATION_MS): ToastHandle {
    return showOnPhone(content, { durationMs })
  },
}
