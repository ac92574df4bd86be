import { element } from '#ui/frame/element'
import { guardPart } from '#ui/frame/guard-part'
import { mountDecksPane } from '#views/decks/decks-pane'
import { mountHomeView } from '#views/home/home-view'
import { mountMediaPane } from '#views/media/media-pane'

/** The media view, with the screens that have their place in its tabs. */
export function mountMediaView(root: HTMLElement): void {
  mountHomeView(root)
  const [media, decks] = [element('homeSubMediaPane'), element('homeSubPresentationsPane')]
  guardPart(media, () => mountMediaPane(media, element('rightMediaLiveMonitorBlock')))
  guardPart(decks, () => mountDecksPane(decks, element('homePresentationsHeaderTools')))
}
