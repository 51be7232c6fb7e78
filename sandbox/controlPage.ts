import { accounts } from './chain/seed.ts'
import { controlNames } from './controls.ts'
import { seedAnswer } from './services/card/Cards.ts'
import { members } from './services/members.ts'
import type { World } from './world.ts'

/** The page at /sandbox/: test accounts, disturbed endpoints with a form to disturb more, and all controls. */
export function controlPage(world: World): string {
  const rules = world.disturbances.rules.map(rule => {
    const calm = `/sandbox/endpoint.calm?path=${encodeURIComponent(JSON.stringify(rule.path))}`
    return `<li><code>${escapeHtml(JSON.stringify(rule))}</code> <a href="${escapeHtml(calm)}">end it</a></li>`
  })
  const controls = controlNames(world).map(name => `<li><a href="/sandbox/${name}">${name}</a></li>`)
  const people = accounts.flatMap(({ name, passwords = [], lifetimeMember }) => {
    const notes = [lifetimeMember && 'lifetime member', members[name]?.wantsCode && 'logs in with a code']
    const remarks = notes.filter(Boolean).join(', ')
    return passwords.length === 1 ? [`<tr><td>${name}<td><code>${passwords}</code><td>${remarks}`] : []
  })
  return `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Sandbox</title>
<style>body { font: 16px/1.5 sans-serif; margin: 16px; max-width: 640px } input, select { font: inherit } th, td { padding-right: 16px; text-align: left }</style>
<h1>World “${escapeHtml(world.seed)}”</h1>
<h2>People</h2>
<table><tr><th>account<th>password<th>${people.join('')}</table>
<p>Codes arrive in the <a href="/sandbox/services.inbox">inbox</a>. For a key to import see
<a href="/sandbox/chain.privateKey?account=zorb-registrar">chain.privateKey</a>.
The card of harbor-7 has the security answer “${seedAnswer}”.</p>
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
<p>A click runs a control for everybody who uses this server. Options go into the query:
<code>/sandbox/clock.advance?ms=60000</code>, <code>/sandbox/chain.holdBlocks?held=false</code></p>
<ul>${controls.join('')}</ul>
</html>
`
}

function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`)
}
