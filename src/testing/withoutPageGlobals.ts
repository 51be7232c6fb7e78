// Newer versions of Node have globals of browsers: locks, which all tests of a file would share, and a storage without functions.
if (globalThis.navigator) Object.defineProperty(navigator, 'locks', { value: undefined })
Reflect.deleteProperty(globalThis, 'localStorage')
