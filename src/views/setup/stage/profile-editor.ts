/*
 * Draws the form for the chosen display. The tables of rows say which field each control belongs
 * to; the controls read the profile and hand changes to the writers, which pass them on under the
 * key chosen at that moment. The folds group the rows, and two of them carry a summary of their
 * settings.
 */
import { html, nothing } from 'lit-html'
import { openStageHtmlMonitorWindow, stageWindow } from '#live/outputs/open-output'
import { editProfile, editProfileLightly, isDeletable, outputKeyOf } from '#live/stage/profiles'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { state } from '#state/state'
import { showView } from '#state/views'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { control, controls } from '#ui/controls/rows'
import { textTo } from '#ui/controls/typed'
import { copyLinkButton, ndiButton } from '#ui/frame/output-link'
import { windowButton } from '#ui/frame/window-button'
import { chosenProfile } from './chosen'
import { askToDeleteProfile } from './profile-questions'
import * as rows from './profile-rows'
import { tagRows } from './tag-rows'

type Profile = SecondaryOutputProfile

/**
 * The key is looked up when a change arrives and not when the form is drawn, so one pair of
 * writers serves every display. They pass on just the changed fields.
 */
const writers = {
  drag: (changes: Partial<Profile>) => editProfileLightly(chosenProfile(), changes),
  set: (changes: Partial<Profile>) => editProfile(chosenProfile(), changes),
}

function showTimers(): void {
  // The tab is set first, so that the alerts view opens on the timers.
  state.alertsSubTab = 'stage_control'
  showView('alerts')
}

/**
 * The title is a single control and not a list, hence the singular call among the others.
 */
const general = (profile: Profile) =>
  fold(
    { key: 'zolvavj_stage_general', title: '⚙ 1. General, Fondo & Encabezado', isOpenAtFirst: true },
    html`
      <div class="toolbar">
        ${controls(rows.clock, profile, writers)}
        <button class="btn quiet small" id="secOutQuickTimerJumpBtn" @click=${showTimers}>
          ${label('⏱ Timers ↗')}
        </button>
      </div>
      ${control(rows.title, profile, writers)}
      <div class="toolbar">${controls(rows.background, profile, writers)}</div>
      <div class="toolbar">${controls(rows.bar, profile, writers)}</div>
      ${controls(rows.sizes, profile, writers)}
    `,
  )

const media = (profile: Profile) => {
  const isAll = [profile.showVideoMonitor, profile.showImageMonitor, profile.showAudioStatus].every(
    (on) => on !== false,
  )
  return fold(
    {
      key: 'zolvavj_stage_media',
      title: '🎬 2. Media, Cámaras & Audio',
      summary: `${isAll ? 'todo' : 'en parte'} · ${profile.mediaScalePct ?? 65}%`,
    },
    html`
      <div class="toolbar">${controls(rows.mediaShown, profile, writers)}</div>
      ${controls(rows.mediaPlace, profile, writers)}
    `,
  )
}

/**
 * Slides are asked about first: with them off the summary says "sin diapositivas", whatever the
 * notes are set to. A missing value counts as on in both cases.
 */
const decks = (profile: Profile) =>
  fold(
    {
      key: 'zolvavj_stage_decks',
      title: '📊 3. Presentaciones (PPTX / PDF)',
      summary:
        profile.showPresMonitor === false
          ? 'sin diapositivas'
          : profile.showPresNotes === false
            ? 'sin notas'
            : 'con notas',
    },
    html`<div class="toolbar">${controls(rows.decksShown, profile, writers)}</div>`,
  )

/**
 * The tags come back as a whole new value for enabledTags and go through the same writer as the
 * rows.
 */
const texts = (profile: Profile) =>
  fold(
    { key: 'zolvavj_stage_texts', title: '📖 4. Canciones, Textos, Biblia & #TAGS', isOpenAtFirst: true },
    html`
      <div class="toolbar">${controls(rows.slides, profile, writers)}</div>
      ${controls(rows.letters, profile, writers)} ${tagRows(profile, (enabledTags) => writers.set({ enabledTags }))}
    `,
  )

/** All that can be set of the chosen display. It shows in the picture beside it, and on the display itself. */
export function profileEditor() {
  const key = chosenProfile()
  const profile = state.secondaryOutputsConfig[key]
  // With no display configured the chosen key is empty and finds no profile, so the form stays
  // blank.
  if (!profile) return nothing
  const outputKey = outputKeyOf(key)
  // While typing, the name is stored as it stands: trimming then would take away a space just
  // typed before the next word. Leaving the field tidies it: " Hall " becomes "Hall", and blanks
  // alone become "Salida Secundaria". Window and deletion take the profile's own key, link and NDI
  // the output key made from it.
  return html`
    <div class="toolbar">
      <input
        class="field profile-name"
        id="secOutNameInp"
        placeholder="Nombre de la salida..."
        aria-label="Nombre de la salida"
        autocomplete="off"
        .value=${profile.name}
        @input=${textTo((text) => writers.set({ name: text }))}
        @change=${textTo((text) => writers.set({ name: text.trim() || 'Salida Secundaria' }))}
      />
      ${control(rows.enabled, profile, writers)}
    </div>
    <div class="toolbar">
      ${windowButton({ id: 'openSelectedSecOutputWindowBtn', name: stageWindow(key), text: '⧉ Abrir Ventana', open: () => openStageHtmlMonitorWindow(key) })}
      ${copyLinkButton(outputKey)} ${ndiButton(outputKey)}
      ${
        isDeletable(key)
          ? html`
            <button
              class="btn quiet square"
              id="secOutDeleteCustomBtn"
              title="Eliminar esta salida secundaria"
              aria-label="Eliminar esta salida secundaria"
              @click=${() => askToDeleteProfile(key)}
            >
              🗑
            </button>
          `
          : nothing
      }
    </div>
    <div class="profile-folds">${general(profile)} ${media(profile)} ${decks(profile)} ${texts(profile)}</div>
  `
}
