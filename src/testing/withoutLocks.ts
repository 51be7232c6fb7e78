// Newer versions of Node have the locks of browsers, which all tests of a file would share.
if (globalThis.navigator) Object.defineProperty(navigator, 'locks', { value: undefined })
