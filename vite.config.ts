import react from '@vitejs/plugin-react'
import { defineConfig, loadEnv, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'
import packageJson from './package.json' with { type: 'json' }
import { passwordsOf } from './sandbox/chain/actAs.ts'
import { SandboxServer } from './sandbox/server.ts'
import { contentPolicy } from './scripts/contentPolicy.ts'
import { moreNotices } from './scripts/moreNotices.ts'
import { type BuildSettings, missingPeers, readBuildSettings } from './src/core/buildSettings.ts'

/**
 * A page cannot set these itself: no site may frame the app, or keep a hold on the window in which it has opened it.
 * Every server of a real build needs them too.
 */
const headers = {
  'Content-Security-Policy': "frame-ancestors 'none'",
  'Cross-Origin-Opener-Policy': 'same-origin',
}

/** In the build, the file with the licences of all bundled libraries. */
const notices = 'licenses.md'

/** The mode of builds for tests: they know the sandbox alone, also where the environment names real services. */
const SANDBOX = 'sandbox'

/** The package's exports name its development build alone, with warnings that no user sees. */
const router = `${import.meta.dirname}/node_modules/react-router/dist/production`

export default defineConfig(({ command, mode, isPreview }) => {
  const settings = isPreview || mode === SANDBOX ? {} : readBuildSettings(loadEnv(mode, import.meta.dirname))
  const values = Object.entries({ ...settings, VITE_VERSION: packageJson.version })
  return {
    plugins: [react(), policy(settings), peerNotice(settings), sandbox(), moreNotices(notices)],
    resolve: {
      tsconfigPaths: true,
      alias:
        command === 'build'
          ? { 'react-router/dom': `${router}/dom-export.mjs`, 'react-router': `${router}/index.mjs` }
          : {},
    },
    // Only workers import these. The development server finds them late, and would then reload the page.
    optimizeDeps: { include: ['@zxcvbn-ts/core', '@zxcvbn-ts/language-common', 'lzma1'] },
    // With a prefix, Vite would write all such variables of this machine into the start file.
    envPrefix: [],
    define: Object.fromEntries(values.map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)])),
    preview: { headers },
    build: {
      // `npm test` has a folder of its own: this one may hold a build for real services.
      outDir: process.env['TEST_DIST'] ?? 'dist',
      // Web views of phones four years old.
      target: ['chrome108', 'safari16.1'],
      manifest: true,
      license: { fileName: notices },
      modulePreload: {
        // These dialogs load after the first screen. A preload of their files would delay its amounts.
        resolveDependencies: (file, imports) => (file.includes('FrameDialogs') ? [] : imports),
      },
      rolldownOptions: {
        output: {
          // Many small files take longer than a few, also from the browser's cache.
          codeSplitting: {
            groups: [
              // Two files for the start: the libraries stay in the browser's cache when the app changes.
              { name: 'libraries', tags: ['$initial'], test: /node_modules/ },
              { name: 'start', tags: ['$initial'] },
              // One file in place of many tiny ones, each of which the start file would name.
              { name: 'icons', test: /lucide-react/, minShareCount: 2 },
              // What each start with an account needs next, with all that it imports.
              { name: 'wallet', test: /domain.(wallet.openWallet|accounts.userEvents)\.ts$/ },
              { name: 'amounts', test: /domain.(live.(?!CoinHead)|market.value.|accounts.(balanceRows|useHoldings))/ },
              { name: 'fields', test: /ui.(fields.(Field|LongField|Submit|Checkbox)|dialogs.Dialog|useTask)\.tsx?$/ },
            ],
          },
        },
      },
    },
  }
})

/** Writes the content policy into the host page. */
function policy(settings: BuildSettings): Plugin {
  return {
    name: 'content-policy',
    transformIndexHtml: (html, { server }) => {
      // Hot reload needs inline scripts.
      const content = server ? contentPolicy(settings, "'unsafe-inline'") : contentPolicy(settings)
      // Browsers look for the charset in the first 1024 bytes only: the policy comes after it.
      const [before, charset, after] = html.split(/(<meta charset=[^>]+>)/)
      if (!after) throw new Error('The host page must name its charset.')
      return `${before}${charset}\n    <meta http-equiv="Content-Security-Policy" content="${content}" />${after}`
    },
  }
}

/** Names the peers that a build for real services would look for on its own origin. */
function peerNotice(settings: BuildSettings): Plugin {
  return {
    name: 'peer-notice',
    apply: 'build',
    buildStart() {
      const names = missingPeers(settings)
      if (names.length > 0) this.warn(`Not set, so the app looks for them on its own origin: ${names.join(', ')}`)
    },
  }
}

/** The app's peers, served beside it. */
function sandbox(): Plugin {
  const open = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    const server = new SandboxServer()
    middlewares.use(server.handle)
    if (httpServer) server.attach(httpServer)
  }
  return {
    name: 'sandbox',
    apply: 'serve',
    configureServer(server) {
      open(server)
      printSandbox(server)
    },
    configurePreviewServer: open,
  }
}

/** Prints the sandbox's address and an account to log in with below the server's own addresses. */
function printSandbox(server: ViteDevServer): void {
  const printUrls = server.printUrls.bind(server)
  server.printUrls = () => {
    printUrls()
    const [address] = server.resolvedUrls?.local ?? []
    const name = 'harbor-7'
    console.log(`  ➜  Sandbox: ${address}sandbox/`)
    console.log(`  ➜  Account: ${name}, password ${passwordsOf(name)[0]}`)
  }
}
