// People who watch outputs in a browser: a port, and the path of each. Every second one takes a little and then nothing more.
import { connect } from 'node:net'

const [port, ...paths] = process.argv.slice(2)
for (const [index, path] of paths.entries()) {
  const viewer = connect(Number(port), '127.0.0.1', () => viewer.write(`GET ${path} HTTP/1.1\r\nHost: desk\r\n\r\n`))
  viewer.on('error', () => {})
  viewer.once('data', () => index % 2 && viewer.pause())
  viewer.resume()
}
process.send?.('watching')
setInterval(() => {}, 1000)
