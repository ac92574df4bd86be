import { mountDecksPane } from '#screens/decks/decks-pane'
import { mountHomeView } from '#screens/home/home-view'
import { mountMediaPane } from '#screens/media/media-pane'
import { element } from '#ui/element'

/** The media view, with the screens that have their place in its tabs. */
export function mountMediaView(root: HTMLElement): void {
  mountHomeView(root)
  mountMediaPane(element('homeSubMediaPane'), element('rightMediaLiveMonitorBlock'))
  mountDecksPane(element('homeSubPresentationsPane'), element('homePresentationsHeaderTools'))
}
