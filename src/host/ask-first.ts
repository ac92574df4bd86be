import type { ServerResponse } from 'node:http'

/** No site can put such an answer into a frame of its own, where people press what they don't see. */
export const unframed = { 'x-frame-options': 'SAMEORIGIN' }

const sendPage = (response: ServerResponse, status: number, body: string): void =>
  void response
    .writeHead(status, { ...unframed, 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' })
    .end(`<!doctype html><html lang="es"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Zolva VJ Studio</title>
<style>
  body { margin: 0; height: 100vh; display: grid; place-content: center; background: black; color: white; font: 20px sans-serif; text-align: center }
  img { max-width: 100vw; max-height: 100vh }
  button { font: inherit; padding: 12px 32px }
</style>
${body}`)

/** Whoever opened the address of a command sends it with a press, which names this page. A second one of a double click counts for nothing. */
export const askFirst = (response: ServerResponse): void =>
  sendPage(
    response,
    403,
    `<form method="post" onsubmit="this.onsubmit = () => false"><p>¿Enviar este comando a la consola?</p><button>Enviar</button></form>`,
  )

/** The picture at this address, for whoever opened it. It is asked for by this page, and so not by a website. */
export const showPicture = (response: ServerResponse): void =>
  sendPage(response, 200, '<img alt=""><script>document.images[0].src = location.href</script>')
