/** What sounds over the program, beside any video. Nobody sees it, so it is no part of the state. */
export const programAudio: { player?: HTMLAudioElement } = {}
