import type { Plugin } from 'vite'

const KIT_STYLES = /\/src\/ui-kit\/.*\.module\.css$/

/**
 * Puts the kit's styles into a layer below all others: what a screen says of a kit component holds, in whatever
 * order the files of a build arrive. The page's own ground (`theme.css`) lies below the kit.
 */
export function layerStyles(): Plugin {
  return {
    name: 'layer-styles',
    enforce: 'pre',
    transform: {
      filter: { id: KIT_STYLES },
      handler: code => ({ code: `@layer base, kit;\n@layer kit {\n${code}\n}`, map: null }),
    },
  }
}
