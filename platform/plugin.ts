import type { Plugin } from 'vite'

/** Serves the local platform on the port of the development server and of the preview. */
export function platform(): Plugin {
  return { name: 'platform' }
}
