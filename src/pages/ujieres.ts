/*
 * Draws the ushers' call page as soon as the module loads.
 */
import { openUshersPage } from '#phones/calls/ushers'

openUshersPage()
