// Says why the app has not started ten seconds after its files have arrived or failed: the host page would show "Loading..." for
// ever. Without arrow functions, which Android 5 and 6 cannot read.
addEventListener('load', wait)

function wait() {
  setTimeout(explain, 10000)
}

function explain() {
  const loading = document.querySelector('.starting')
  if (!loading) return
  loading.className = 'not-started'
  // All web views that the app is built for know this unit. There a file was lost, with the connection or by a release.
  if (window.CSS && CSS.supports('height', '1dvh')) {
    loading.textContent = '应用没有加载完成。\nThe app could not be loaded completely.\n\n'
    const again = document.createElement('button')
    again.textContent = '重新加载 / Load again'
    again.onclick = reload
    loading.appendChild(again)
  } else
    loading.textContent =
      '手机的网页组件版本过旧，无法打开本应用。请更新手机系统或“Android System WebView”（108 或更高版本），然后重新打开。\n\n' +
      'This phone’s web view is too old for the app. Update the phone or “Android System WebView” (108 or later), then open the app again.'
  if (window.NativeSplash) NativeSplash.hide()
}

// Does nothing unless the server answers: an error page would take the button away.
function reload() {
  // biome-ignore lint/style/noRestrictedGlobals: this runs where the app has not started
  fetch(location.href, { cache: 'no-store', redirect: 'manual' }).then(leave)
}

function leave(page) {
  if (page.status < 500) location.reload()
}
