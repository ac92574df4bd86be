/*
 * Opens the gallery as soon as the page's script runs.
 */
import { openGallery } from '#gallery/gallery'

openGallery()
