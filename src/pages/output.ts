import '#styles/output.css'
import { loadTypeFamilies } from '#draw/type-families'
import { drawFirstFlag } from '#outputs/window/first-flag'
import { followConsole } from '#outputs/window/follow-console'
import { outputOfAddress } from '#outputs/window/output-of-address'
import { fillPage } from '#outputs/window/page-of-window'
import { runWindow } from '#outputs/window/run-window'

const onAir = followConsole()
fillPage(onAir.live)
const output = outputOfAddress(new URLSearchParams(location.search))
loadTypeFamilies()
drawFirstFlag()
runWindow(document.querySelector('canvas') as HTMLCanvasElement, onAir, output)
