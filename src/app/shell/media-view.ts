import { element } from '#ui/frame/element'
import { mountDecksPane } from '#views/decks/decks-pane'
import { mountHomeView } from '#views/home/home-view'
import { mountMediaPane } from '#views/media/media-pane'

/** The media view, with the screens that have their place in its tabs. */
export function mountMediaView(root: HTMLElement): void {
  mountHomeView(root)
  mountMediaPane(element('homeSubMediaPane'), element('rightMediaLiveMonitorBlock'))
  mountDecksPane(element('homeSubPresentationsPane'), element('homePresentationsHeaderTools'))
}
