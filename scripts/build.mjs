// build   the page package, in dist/, with the settings of this deployment
import { installPackages, ROOT } from './prepare.mjs'

process.chdir(ROOT)
try {
  installPackages()
  const { build } = await import('vite')
  await build({ logLevel: 'warn' })
  console.log('The package lies in dist/')
} catch (error) {
  console.error(error.stack ?? error)
  process.exit(1)
}
