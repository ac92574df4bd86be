import { once } from 'node:events'
import type { RequestListener } from 'node:http'
import https from 'node:https'
import type { AddressInfo } from 'node:net'
import { generate } from 'selfsigned'

/** For a server of this machine. */
export async function makeCertificate() {
  const { private: key, cert } = await generate([{ name: 'commonName', value: 'localhost' }], {
    extensions: [
      { name: 'basicConstraints', cA: true },
      { name: 'subjectAltName', altNames: [{ type: 2, value: 'localhost' }] },
    ],
  })
  return { key, cert }
}

/** A server with a certificate that this process trusts. */
export async function openHttps(answer: RequestListener) {
  const { key, cert } = await makeCertificate()
  const server = https.createServer({ key, cert }, answer).listen(0, '127.0.0.1')
  await once(server, 'listening')
  https.globalAgent.options.ca = cert
  const { port } = server.address() as AddressInfo
  return { address: `https://localhost:${port}`, close: () => server.close() }
}
