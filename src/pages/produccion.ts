/*
 * Opens the production page as soon as its script runs.
 */
import { openProduction } from '#phones/production/production'

openProduction()
