import type { BuildSettings } from '@core/config'

/** The host page's content policy: scripts from the app itself, everything else also from the addresses of the build. */
export function contentPolicy(settings: BuildSettings, ...inlineScripts: ["'unsafe-inline'"] | []): string {
  const { VITE_SUPPORT_CHAT: chat, ...others } = settings
  // Invitation posters come from the services.
  const framed = [settings.VITE_SERVICE_ROOT ?? settings.VITE_WEB_SITE ?? '', ...(chat ? [chat] : [])]
  const outside = [...new Set(Object.values(others).flatMap(value => value.split(',').flatMap(originOf)))]
  const rules: Readonly<Record<string, readonly string[]>> = {
    'default-src': ["'self'"],
    // WebAssembly reads the codes that the camera sees.
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...inlineScripts],
    'style-src': ["'self'", "'unsafe-inline'"],
    'img-src': ["'self'", 'data:', 'blob:', ...outside.filter(origin => origin.startsWith('http'))],
    'connect-src': ["'self'", ...outside],
    'frame-src': [...new Set(framed.map(address => originOf(address)[0] ?? "'self'"))],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'none'"],
  }
  return Object.entries(rules)
    .map(([name, sources]) => `${name} ${sources.join(' ')}`)
    .join('; ')
}

/** Nothing for a path on the page's own origin, and for a setting that is no address. */
function originOf(address: string): string[] {
  return /^(https?|wss?):\/\//.test(address.trim()) ? [new URL(address.trim()).origin] : []
}
