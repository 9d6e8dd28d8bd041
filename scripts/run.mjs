// Entry of every npm command. Plain JavaScript, since it must run before anything is installed.
import { spawn, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { delimiter, join, resolve } from 'node:path'
import { find, findBrowser } from './browser.mjs'
import { port } from './port.mjs'

const root = resolve(import.meta.dirname, '..')
const bin = join(root, 'node_modules/.bin')
/**
 * Lies inside `node_modules`, so deleting that folder deletes the mark too and brings a new
 * installation.
 */
const mark = join(root, 'node_modules/.installed')
// Relative paths such as `package-lock.json`, `.cache` and those in the commands count from here,
// whatever folder the caller stood in.
process.chdir(root)
// Lets the spawned shells find `tsx`, `vitest` and others by bare name, ahead of programs of the
// same name elsewhere.
process.env.PATH = bin + delimiter + process.env.PATH

/** Says so before anything is built. */
const checkPort = () =>
  new Promise(done => {
    const server = createServer()
    server.on('error', ({ code }) => {
      console.error(
        `Port ${port} is taken (${code}). Choose another one: PORT=${port + 10} npm run ${process.argv[2]}`,
      )
      process.exit(1)
    })
    // Binding the port is the check itself. The promise resolves only once the server is closed,
    // so the port is free again for the program that needs it.
    server.listen(port, '127.0.0.1', () => server.close(done))
  })

const say = text => console.log(`\n▸ ${text}`)

/** Runs a command to its end; its output shows only if it fails. */
function run(name, command) {
  const started = Date.now()
  return new Promise(done => {
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] })
    let output = ''
    child.stdout.on('data', text => (output += text))
    child.stderr.on('data', text => (output += text))
    child.on('close', code => {
      const seconds = ((Date.now() - started) / 1000).toFixed(1)
      if (code) console.log(output)
      console.log(`${code ? '✕' : '✓'} ${name} (${seconds} s)`)
      // A failed command resolves to false and doesn't reject, so callers must look at the result,
      // and steps under one `Promise.all` run to their end.
      done(code === 0)
    })
  })
}

/**
 * Gives the command this terminal, so its output shows as it comes. Resolves like `run`, to
 * whether the exit code was 0.
 */
function runHere(command) {
  return new Promise(done =>
    spawn(command, { shell: true, stdio: 'inherit' }).on('close', code => done(code === 0)),
  )
}

async function installPackages() {
  const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
  // The mark holds the SHA-256 of the lock file at the last installation, so any change to that
  // file leads to a new one.
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return
  say('Installing packages')
  if (!(await runHere('npm ci --no-audit --no-fund --loglevel=error'))) process.exit(1)
  // Comes last because `npm ci` empties `node_modules`, and because a failed installation must not
  // leave a mark.
  writeFileSync(mark, wanted)
}

/**
 * Systems other than Linux count as having a font. Where `fc-list` itself is absent, `stdout` is
 * null, which counts as no font.
 */
const hasChineseFont = () =>
  process.platform !== 'linux' || !!spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout

/** Installs what the machine lacks, where we may. */
async function installPrograms(...names) {
  // Needs root and `apt-get`. Windows has no `getuid`, so the comparison with 0 sends it back here
  // too.
  if (!names.length || process.getuid?.() !== 0 || !find('apt-get')) return
  const list = names.join(' ')
  say(`Installing ${list}`)
  // The result is ignored; `build` and `installBrowser` look again for what they need.
  await run(list, `apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y ${list}`)
}

const missingFont = () => (hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk'])

/** Some pictures that the build draws hold Chinese words. */
async function build() {
  await installPrograms(...missingFont())
  if (!hasChineseFont()) console.warn('Without a Chinese font, the words in some pictures are missing.')
  // Ends the whole process on failure, so what follows a call of `build` can rely on finished
  // output.
  if (!(await run('build', 'tsx scripts/build.ts'))) process.exit(1)
}

/** The end-to-end tests drive an installed Chromium. */
async function installBrowser() {
  await installPrograms(...(findBrowser() ? [] : ['chromium-headless-shell']), ...missingFont())
  if (!findBrowser()) {
    console.error('Please install Chromium, or name its program in CHROMIUM; the end-to-end tests need it.')
    process.exit(1)
  }
}

const readReport = file => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {})

/** The built applications are driven in a browser while types, style and plain functions are checked. */
async function test() {
  await installBrowser()
  say('Checking types, running unit tests, driving the built applications in Chromium')
  mkdirSync('.cache', { recursive: true })
  const unitReport = '.cache/unit.json'
  const browserReport = '.cache/browser.json'
  // Empties the reports of an earlier run. If the build fails, Playwright doesn't start, and old
  // numbers would otherwise enter the count.
  writeFileSync(unitReport, '{}')
  writeFileSync(browserReport, '{}')
  // The four steps run side by side, but the browser tests wait for the build inside the first one
  // and are skipped if it fails.
  const steps = await Promise.all([
    run('build', 'tsx scripts/build.ts').then(isBuilt => isBuilt && runHere('playwright test')),
    run('types', 'vue-tsc --noEmit'),
    run('style', 'oxlint --quiet && prettier --check --log-level warn .'),
    run('unit tests', `vitest run --reporter=default --reporter=json --outputFile.json=${unitReport}`),
  ])
  const unit = readReport(unitReport)
  const { stats = {} } = readReport(browserReport)
  // A flaky test passed on a retry and counts as passed: 50 unit tests, 20 expected and 1 flaky
  // make 71.
  const passed = (unit.numPassedTests ?? 0) + (stats.expected ?? 0) + (stats.flaky ?? 0)
  const failed = (unit.numFailedTests ?? 0) + (stats.unexpected ?? 0)
  // The steps decide the exit code, not the counts: a type error fails the run even with 0 failed
  // tests.
  const isGood = steps.every(Boolean)
  if (!isGood) console.log('\nNot everything is well; see above.')
  console.log(`${passed} passed, ${failed} failed`)
  process.exit(isGood ? 0 : 1)
}

/**
 * The keys are the words that `process.argv[2]` may hold.
 */
const commands = {
  async start() {
    await checkPort()
    say('Building the applications')
    await build()
    process.exit((await runHere('tsx local/main.ts')) ? 0 : 1)
  },
  async dev() {
    await checkPort()
    process.exit((await runHere('tsx local/main.ts --dev')) ? 0 : 1)
  },
  build,
  test,
  async bench() {
    await installBrowser()
    await build()
    process.exit((await runHere('tsx scripts/bench.ts')) ? 0 : 1)
  },
  async tidy() {
    process.exit((await runHere('oxlint --fix && prettier --write --log-level warn .')) ? 0 : 1)
  },
}

// Must finish first, since the commands start programs out of `node_modules/.bin`.
await installPackages()
await commands[process.argv[2]]()
