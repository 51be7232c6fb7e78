// Says why the app does not start in a web view that is too old for it, which would show "Loading..." for ever. All that the app is
// built for know the unit "dvh": there the connection is slow. Without arrow functions, which Android 5 and 6 cannot read.
setTimeout(explain, 10000)

function explain() {
  const loading = document.querySelector('.starting')
  if (!loading || (window.CSS && CSS.supports('height', '1dvh'))) return
  loading.className = 'too-old'
  loading.textContent =
    '手机的网页组件版本过旧，无法打开本应用。请更新手机系统或“Android System WebView”（108 或更高版本），然后重新打开。\n\n' +
    'This phone’s web view is too old for the app. Update the phone or “Android System WebView” (108 or later), then open the app again.'
  if (window.NativeSplash) NativeSplash.hide()
}
