import type { BuildSettings } from '@core/buildSettings'

/** Returns the host page's content policy. It allows only the app's own scripts, and the addresses in the settings. */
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

/** Returns the origin of an address in a list, which is empty for a path or a setting that is not an address. */
function originOf(address: string): string[] {
  return /^(https?|wss?):\/\//.test(address.trim()) ? [new URL(address.trim()).origin] : []
}
