/*
 * Opens the remote page as soon as its script runs.
 */
import { openRemote } from '#phones/remote/remote'

openRemote()
