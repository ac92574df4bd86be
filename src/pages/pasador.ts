/*
 * Opens the passer page as soon as its script runs.
 */
import { openPasser } from '#phones/passer/passer'

openPasser()
