/*
 * Draws one pack of the online catalogue as a card for the store. The pack's status, new, updated
 * or installed, picks the badge and the wording of the install button, and the progress text given
 * by the caller takes the place of that wording. The card keeps no state and leaves both actions
 * to its caller.
 */
import { html, type TemplateResult } from 'lit-html'
import { packForPicture } from '#library/packs/online-packs'
import { statusOfPack } from '#library/packs/pack-stamps'
import type { PackCatalogEntry, PackCounts } from '#model/packs/pack-catalogue'
import { drawPackCard, drawPackPalette } from '#program/pack-picture'
import { label } from '#ui/controls/label'
import { drawnCanvas } from '#ui/frame/drawn-canvas'
import { pictureCard } from '#ui/lists/picture-card'

/**
 * The keys are the statuses that `statusOfPack` returns; a further status would need an entry here
 * and in `offers`.
 */
const badges = { new: '✨ NUEVO', updated: '↻ ACTUALIZADO', installed: '✓ Instalado' }
const offers = { new: '⬇ Instalar', updated: '↻ Actualizar', installed: '✓ Reinstalar' }

function countsLine({ presets, overlays, textThemes, streamThemes }: PackCounts): string {
  const counts = [
    [presets, `🌌 ${presets} Fondos`],
    [overlays, `💬 ${overlays} Overlays`],
    [textThemes, `🔤 ${textThemes} Estilos`],
    [streamThemes, `📡 ${streamThemes} Stream`],
  ] as const
  // `flatMap` drops the empty array that stands for a count of zero. Three presets, no overlays,
  // one text theme and no stream themes give "🌌 3 Fondos · 🔤 1 Estilos".
  return counts.flatMap(([count, text]) => (count > 0 ? text : [])).join(' · ')
}

function picture(entry: PackCatalogEntry) {
  const pack = packForPicture(entry)
  return drawnCanvas([entry.id, pack], [320, 180], (canvas) => {
    const ctx = canvas.getContext('2d')
    if (!ctx) return
    // The palette needs just the catalogue entry, so a card has a picture even while the pack's
    // contents are not at hand. Once they are, they are painted over it, which is why the order
    // matters.
    drawPackPalette(ctx, 320, 180, entry)
    if (pack) drawPackCard(ctx, 320, 180, pack)
  })
}

interface PackCardActs {
  /** What the button of this card says in place of its offer. */
  progress?: string
  preview: () => void
  install: () => void
}

/** A pack as the store offers it. */
export function packCard(entry: PackCatalogEntry, { progress, preview, install }: PackCardActs): TemplateResult {
  const status = statusOfPack(entry)
  // The hourglass at the start of `progress` is what disables the install button. A finished text
  // such as "Instalado (1)" replaces the offer too but leaves the button usable.
  return pictureCard({
    id: entry.id,
    name: entry.title || entry.filename,
    picture: picture(entry),
    badge: badges[status],
    hints: ['👁 Ver en Vivo', entry.category],
    tip: 'Clic para abrir Vista Previa en Vivo a 60 FPS',
    marks: { 'pack-card': true, offered: status !== 'installed' },
    isFixed: true,
    line: html`
      <p title=${entry.description}>${entry.description}</p>
      <small>${countsLine(entry.counts)}</small>
      <div class="pack-buttons">
        <button
          class="btn small"
          title="Previsualizar cada fondo y estilo en vivo antes de instalar"
          @click=${preview}
        >
          ${label('👁 Previa')}
        </button>
        <button
          class="btn small"
          data-install
          ?disabled=${progress?.startsWith('⏳') ?? false}
          @click=${install}
        >
          ${label(progress ?? offers[status])}
        </button>
      </div>
    `,
  })
}
