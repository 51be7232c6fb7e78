// node scripts/run.mjs size
import { runnerImport } from 'vite'

await runnerImport(`./scripts/${process.argv[2]}.ts`, { configFile: false, resolve: { tsconfigPaths: true } })
