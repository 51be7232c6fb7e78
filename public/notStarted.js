// Says why the app has not started after ten seconds: the host page would show "Loading..." for ever. Without arrow functions, which
// Android 5 and 6 cannot read.
setTimeout(explain, 10000)

function explain() {
  const loading = document.querySelector('.starting')
  if (!loading) return
  // A slow connection may still load the app.
  if (document.readyState !== 'complete') return setTimeout(explain, 1000)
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

function reload() {
  location.reload()
}
