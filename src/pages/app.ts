/*
 * Loads the console's stylesheet, then boots the console page.
 */
import '#styles/console.css'
import { boot } from '#app/boot'

boot()
