import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const UNKNOWN = 'unknown'

function readRenderer(): string {
  try {
    const context = document.createElement('canvas').getContext('webgl')
    const extension = context?.getExtension('WEBGL_debug_renderer_info')
    return (extension && context?.getParameter(extension.UNMASKED_RENDERER_WEBGL)) || UNKNOWN
  } catch {
    return UNKNOWN
  }
}

/** Name of the device's graphics chip. Asked once per installation: it costs a WebGL context. */
export function getGpuInfo(): string {
  const known = localStorage.getItem(STORAGE_KEYS.DEVICE_GPU)
  if (known) return known
  const renderer = readRenderer()
  localStorage.setItem(STORAGE_KEYS.DEVICE_GPU, renderer)
  return renderer
}
