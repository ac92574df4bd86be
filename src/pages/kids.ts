/*
 * Opens the kids page as soon as its script runs.
 */
import { openKidsPage } from '#phones/calls/kids'

openKidsPage()
