import type { Plugin } from 'vite'

/** The client's page for wide windows: the same one, without what only phones need at once. */
export const toWidePage = (page: string): string =>
  page
    .replace(/<link [^>]*data-layout="phone"[^>]*>/g, '')
    .replace(/<head[^>]*>/i, head => `${head}\n    <script>window.desktopShellEnabled = true</script>`)

/** Lays it beside the other, for web servers that choose by who asks. */
export const widePage = (): Plugin => ({
  name: 'wide-page',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const page = bundle['index.html']
      if (page?.type !== 'asset') return
      this.emitFile({ type: 'asset', fileName: 'wide.html', source: toWidePage(String(page.source)) })
    },
  },
})
