import react from '@vitejs/plugin-react'
import { defineConfig, loadEnv, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'
import { SandboxServer } from './sandbox/server.ts'
import { contentPolicy } from './scripts/contentPolicy.ts'

export default defineConfig({
  plugins: [react(), policy(), sandbox()],
  resolve: { tsconfigPaths: true },
  build: {
    // Web views of phones four years old.
    target: ['chrome108', 'safari16.1'],
    manifest: true,
  },
})

/** Writes the content policy into the host page. */
function policy(): Plugin {
  let settings: Record<string, string> = {}
  return {
    name: 'content-policy',
    configResolved: ({ mode, envDir }) => {
      settings = envDir ? loadEnv(mode, envDir) : {}
    },
    transformIndexHtml: (_html, { server }) => {
      // Hot reload needs inline scripts.
      const content = server ? contentPolicy(settings, "'unsafe-inline'") : contentPolicy(settings)
      return [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content }, injectTo: 'head-prepend' }]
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
  return { name: 'sandbox', apply: 'serve', configureServer: open, configurePreviewServer: open }
}
