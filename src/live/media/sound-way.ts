import { on } from '#state/hub'
import { state } from '#state/state'
import { listDevices } from '../captures/list-devices'

/** One way out for sound, with a device of its own: the hall's, or the operator's headphones. */
interface SoundWay {
  /** Leads a player's sound this way. Call it again when the player shows another camera. */
  lead: (player: HTMLMediaElement) => void
  /** For a player that will not sound any more. The browser computes its silence until it is let go. */
  letGo: (player: HTMLMediaElement) => void
  /** How loud a player is, 0 to 100. */
  level: (player: HTMLMediaElement) => number
  /** Lets something sound that is no player's. */
  ring: (sound: (out: AudioNode) => void) => void
}

interface Meter {
  analyser: AnalyserNode
  /** Of a file. What a camera gives is measured before the volume of its player. */
  source?: AudioNode
}

const send = (sink: AudioContext | HTMLMediaElement, device: string): Promise<boolean> =>
  (sink as HTMLMediaElement).setSinkId(device).then(
    () => true,
    () => false,
  )

/**
 * `devices` are tried in their order; '' is the system's own. Where none of them is there it is silent:
 * what is meant for headphones must never sound in the hall.
 */
function createSoundWay(devices: () => readonly string[]): SoundWay {
  const meters = new WeakMap<HTMLMediaElement, Meter>()
  const samples = new Float32Array(64)
  let graph: { context: AudioContext; out: GainNode } | undefined
  /** The sound of cameras passes by the graph. */
  let camera: HTMLMediaElement | undefined
  let routing = Promise.resolve()
  let routedFor = ''

  async function route(): Promise<void> {
    if (!graph) return
    const { context, out } = graph
    const present = await listDevices('audiooutput')
    const device = devices().find((wanted) => wanted === '' || present.some(({ deviceId }) => deviceId === wanted))
    const isReached = await send(context, device ?? '')
    out.gain.value = device !== undefined && (isReached || device === '') ? 1 : 0
    // It waits for headphones that were unplugged.
    if (camera && device !== undefined) await send(camera, device)
    if (context.state !== 'running') await context.resume()
  }

  const routeAnew = () => {
    routedFor = String(devices())
    routing = routing.then(route).catch((error) => console.warn('No sound:', error))
  }

  function open(): typeof graph {
    if (graph) return graph
    const context = new AudioContext()
    graph = { context, out: new GainNode(context, { gain: devices().includes('') ? 1 : 0 }) }
    graph.out.connect(context.destination)
    // The picture of a player stands still for as long as its sound does.
    context.onstatechange = () => context.state !== 'running' && routeAnew()
    navigator.mediaDevices?.addEventListener('devicechange', routeAnew)
    on('setup', () => String(devices()) !== routedFor && routeAnew())
    routeAnew()
    return graph
  }

  return {
    lead(player) {
      const stream = player.srcObject as MediaStream | null
      const known = meters.get(player)
      if (!stream && known) {
        known.source?.connect(known.analyser)
        return
      }
      try {
        const { context, out } = open() as NonNullable<typeof graph>
        const analyser = new AnalyserNode(context, { fftSize: 128 })
        if (!stream) {
          const source = context.createMediaElementSource(player)
          source.connect(analyser).connect(out)
          meters.set(player, { analyser, source })
          return
        }
        meters.set(player, { analyser })
        camera = player
        routeAnew()
        if (stream.getAudioTracks().length > 0) context.createMediaStreamSource(stream).connect(analyser)
      } catch (error) {
        console.warn('This player sounds without a level:', error)
      }
    },

    ring(sound) {
      const { out } = open() as NonNullable<typeof graph>
      routing = routing.then(() => sound(out)).catch((error) => console.warn('No sound:', error))
    },

    letGo: (player) => meters.get(player)?.source?.disconnect(),

    level(player) {
      const meter = meters.get(player)
      if (!meter || player.paused || player.muted) return 0
      meter.analyser.getFloatTimeDomainData(samples)
      const power = samples.reduce((sum, value) => sum + value * value, 0) / samples.length
      return Math.min(100, Math.round(Math.sqrt(power) * 320 * (meter.source ? 1 : player.volume)))
    },
  }
}

/** What the hall hears. */
export const programSound = createSoundWay(() => [state.programAudioSinkId || state.masterAudioSinkId, ''])

/** What the operator alone hears. Of two consoles the main one sounds. */
export const cueSound = createSoundWay(() => (state.IS_COMPANION_CONTROL_WIN ? [] : [state.previewAudioSinkId]))
