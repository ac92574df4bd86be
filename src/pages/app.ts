import '#styles/console.css'
import { boot } from '#console/boot'

boot()
