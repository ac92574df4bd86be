const fileView = /^https?:\/\/(?:www\.)?github\.com\/([^/]+)\/([^/]+)\/(?:blob|raw)\/([^/]+)\/(.+)$/i

/** Where the file itself is, for a link to the page that shows it. Any other address stays as it is. */
export const convertGithubBlobToRawUrl = (inputUrl: string): string =>
  inputUrl.trim().replace(fileView, 'https://raw.githubusercontent.com/$1/$2/$3/$4')
