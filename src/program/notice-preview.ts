import type { Ctx } from '#draw/drawing'
import type { ProgramState } from '#model/media/program-media'
import { type MainNoticesState, type NoticeKey, noticeKeys } from '#model/notices/notice-records'
import { drawMainScreenLiveNotices } from './notices/notices'
import { renderProgramComposite } from './program-picture'

const samples = {
  vehicles: 'Patente AB 123 CD acercarse a informes',
  kids: 'Kids #142 acercarse a 1er piso',
  ticker: 'Aviso deslizante en pantalla principal',
}

/** Only the notice that is being prepared, with a sample text where it has none. */
function sampleNotices(live: MainNoticesState, target: NoticeKey): MainNoticesState {
  const notices = structuredClone(live)
  for (const key of noticeKeys) notices[key].visible = key === target
  for (const key of ['vehicles', 'kids', 'ticker'] as const) notices[key].text ||= samples[key]
  return notices
}

/** How a notice will look over the program, whatever the notices on air are doing. */
export function renderNoticePreviewComposite(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  time: number,
  target: NoticeKey = 'vehicles',
): void {
  renderProgramComposite(ctx, w, h, live, time, { tag: 'LED', withoutNotices: true })
  const sampled = { ...live, mainNoticesState: sampleNotices(live.mainNoticesState, target) }
  drawMainScreenLiveNotices(ctx, w, h, sampled, time, { isSettled: true })
}
