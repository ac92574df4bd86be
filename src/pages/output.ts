import '#styles/output.css'
import { loadTypeFamilies } from '#draw/type-families'
import { APP_VERSION } from '#model/product'
import { drawFirstFlag } from '#outputs/window/first-flag'
import { followConsole } from '#outputs/window/follow-console'
import { drawMasterOutput } from '#outputs/window/master-output'
import { fillPage } from '#outputs/window/page-of-window'
import { runWindow } from '#outputs/window/run-window'

document.title = `ZOLVA VJ · OUTPUT 1 MASTER (${APP_VERSION})`
const onAir = followConsole()
fillPage(onAir.live)
loadTypeFamilies()
drawFirstFlag()
runWindow(document.querySelector('canvas') as HTMLCanvasElement, onAir, drawMasterOutput)
