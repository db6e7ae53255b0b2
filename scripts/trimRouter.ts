import type { Plugin } from 'vite'

const DISPLAY_NAME = /^\w+\.displayName = .*;$/gm
const REACT_CALL = /(?<== )(?=React\w*\.(?:forwardRef|createContext)\()/g

/**
 * The router comes in one file, and its links, forms and loaders stay in the build although nobody uses them:
 * React's calls and names for developer tools look as if they did something. This says that they don't.
 */
export const trimRouter = (): Plugin => ({
  name: 'trim-router',
  apply: 'build',
  transform: {
    filter: { id: /\/node_modules\/react-router\// },
    handler: code => ({
      code: code.replace(DISPLAY_NAME, '').replace(REACT_CALL, '/* @__PURE__ */ '),
      map: null,
    }),
  },
})
