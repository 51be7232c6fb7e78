import { controlNames } from './controls.ts'
import type { World } from './world.ts'

/** For developers who want to see an error state: what is disturbed, and a form to disturb more. */
export function controlPage(world: World): string {
  const rules = world.disturbances.rules.map(rule => {
    const calm = `/sandbox/endpoint.calm?path=${encodeURIComponent(JSON.stringify(rule.path))}`
    return `<li><code>${escapeHtml(JSON.stringify(rule))}</code> <a href="${escapeHtml(calm)}">end it</a></li>`
  })
  const controls = controlNames(world).map(name => `<li><a href="/sandbox/${name}">${name}</a></li>`)
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Sandbox</title>
<style>body { font: 16px/1.5 sans-serif; margin: 16px; max-width: 640px } input, select { font: inherit }</style>
<h1>World “${escapeHtml(world.seed)}”</h1>
<h2>Disturbed endpoints</h2>
<ul>${rules.join('') || '<li>none</li>'}</ul>
<form>
  <p><label>Path or its end, * for anything: <input name="path" required placeholder="/api/language/default"></label>
  <p><label>What happens: <select name="do"><option>delay<option>refuse<option>hang<option>cut<option>answer</select></label>
  <p><label>delay: <input name="ms" type="number" value="3000"> ms</label>
  <p><label>refuse: <input name="text"></label>
  <p><label>answer: <input name="status" type="number" placeholder="200"> <input name="body" placeholder='{"code":"1"}'></label>
  <p><button>Disturb</button>
</form>
<h2>All controls</h2>
<p>Their wishes go into the query: <code>/sandbox/clock.advance?ms=60000</code></p>
<ul>${controls.join('')}</ul>
</html>
`
}

function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`)
}
